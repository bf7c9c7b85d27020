export type PickedDocument = {
  /** For `readFile` and `openUrl`. */
  uri: string;
  name: string;
  mimeType: string | null;
};

/** Resolves to null if the user cancels. */
export type PickDocument = (mimeTypes: readonly string[]) => Promise<PickedDocument | null>;
