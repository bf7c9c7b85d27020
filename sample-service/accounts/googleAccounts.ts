/** The accounts of the sample account chooser, which replaces Google's sign-in window. */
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
  // The service rejects this account, because the first one has the same address.
  {
    name: 'مریم احمدی (حساب قدیمی)',
    email: 'both@korvanta.example',
    googleId: 'google-maryam-old',
    idToken: 'sample-google-token-maryam-old',
  },
];
