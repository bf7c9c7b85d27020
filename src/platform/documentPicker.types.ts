export type PickedDocument = {
  /** For `readFile` and the URL opener. */
  uri: string;
  name: string;
  mimeType: string | null;
};

/** Offers the files of those types and answers null when nothing was chosen. */
export type PickDocument = (mimeTypes: readonly string[]) => Promise<PickedDocument | null>;
