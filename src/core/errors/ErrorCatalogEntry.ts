export type BilingualText = { readonly fa: string; readonly en: string };

export type ErrorAudience = 'member' | 'coach' | 'physician' | 'admin';

export type AudienceCopy = {
  readonly title?: BilingualText;
  readonly message?: BilingualText;
  readonly action?: BilingualText;
};

export type ErrorCatalogEntry = {
  readonly title: BilingualText;
  readonly message: BilingualText;
  readonly action?: BilingualText;
  /** Replaces single texts of the entry for one audience. */
  readonly audiences?: Readonly<Partial<Record<ErrorAudience, AudienceCopy>>>;
};
