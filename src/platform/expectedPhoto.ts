/** A folder of the cache; a file there names the purpose of the photo that the camera app is taking. */
export const EXPECTED_PHOTO = 'korvanta-expected-photo';
