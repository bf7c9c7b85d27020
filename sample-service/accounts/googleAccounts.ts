/** The Google accounts that an account chooser offers in place of Google's own window. */
export const sampleGoogleAccounts = [
  {
    name: 'مریم احمدی',
    email: 'both@korvanta.example',
    googleId: 'google-maryam',
    idToken: 'sample-google-token-maryam',
  },
  {
    name: 'پویا یوسفی',
    email: 'pouya@gmail.example',
    googleId: 'google-pouya',
    idToken: 'sample-google-token-pouya',
  },
  // The same address as the first under another Google account: the service refuses it.
  {
    name: 'مریم احمدی (حساب قدیمی)',
    email: 'both@korvanta.example',
    googleId: 'google-maryam-old',
    idToken: 'sample-google-token-maryam-old',
  },
];
