/**
 * Describes the texts shown for one error, in Persian and English: a title, a message and an
 * optional action, with partial replacements for audiences that need other words.
 */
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
  /** Replaces the title, message or action for some audiences. */
  readonly audiences?: Readonly<Partial<Record<ErrorAudience, AudienceCopy>>>;
};
