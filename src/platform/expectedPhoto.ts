/** A cache folder. While the camera app takes a photo, a file in it is named after the photo's purpose. */
export const EXPECTED_PHOTO = 'korvanta-expected-photo';
