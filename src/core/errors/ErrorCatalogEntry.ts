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
  /** Overrides single texts for one audience. */
  readonly audiences?: Readonly<Partial<Record<ErrorAudience, AudienceCopy>>>;
};
