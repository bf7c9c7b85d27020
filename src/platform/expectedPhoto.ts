/** A cache folder. A file in it means that the app was waiting for a photo from the camera. */
export const EXPECTED_PHOTO = 'korvanta-expected-photo';
