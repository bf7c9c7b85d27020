const JPEG = 0xffd8;
const EXIF_SEGMENT = 0xffe1;
const EXIF = 0x45786966;
const LITTLE_ENDIAN = 0x4949;
const ORIENTATION = 0x0112;

/** Returns a JPEG's EXIF orientation, 1 to 8; null if it has none. */
export function exifOrientation(bytes: Uint8Array): number | null {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  try {
    if (view.getUint16(0) !== JPEG) return null;
    let segment = 2;
    while (view.getUint16(segment) !== EXIF_SEGMENT || view.getUint32(segment + 4) !== EXIF) {
      // The file has no EXIF segment if the image data (0xffda) comes first.
      if (view.getUint8(segment) !== 0xff || view.getUint16(segment) === 0xffda) return null;
      segment += 2 + view.getUint16(segment + 2);
    }
    return orientationIn(view, segment + 10);
  } catch (error) {
    if (error instanceof RangeError) return null; // truncated or damaged
    throw error;
  }
}

function orientationIn(view: DataView, start: number): number | null {
  const isLittleEndian = view.getUint16(start) === LITTLE_ENDIAN;
  const directory = start + view.getUint32(start + 4, isLittleEndian);
  const count = view.getUint16(directory, isLittleEndian);
  for (let entry = directory + 2; entry < directory + 2 + count * 12; entry += 12) {
    if (view.getUint16(entry, isLittleEndian) !== ORIENTATION) continue;
    const value = view.getUint16(entry + 8, isLittleEndian);
    return value >= 1 && value <= 8 ? value : null;
  }
  return null;
}
