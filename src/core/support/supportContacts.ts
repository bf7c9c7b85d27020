/**
 * Holds the support contacts; an unset or empty environment variable falls back to the built-in
 * text, while the path is fixed.
 */
export const supportContacts = Object.freeze({
  email: process.env.EXPO_PUBLIC_SUPPORT_EMAIL || 'support@korvanta.example',
  instagramHandle: process.env.EXPO_PUBLIC_SUPPORT_INSTAGRAM_HANDLE || '@korvanta',
  instagramUrl: process.env.EXPO_PUBLIC_SUPPORT_INSTAGRAM_URL || 'https://instagram.example/korvanta',
  supportPath: '/support',
});
