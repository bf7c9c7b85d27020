/*
 * Stores, removes and serves profile photos, which are kept in memory. The person holds the URL of
 * the current photo, and that same URL is the key to its bytes.
 */
import { randomUUID } from 'node:crypto';
import { notFound } from '../problem';
import { type Subject } from '../serviceContext';
import { onceForEachKey, readUpload, sendFile, type StoredFile } from '../uploads';

const photoRule = {
  field: 'file',
  maxBytes: 5 * 1024 * 1024,
  contentTypes: ['image/jpeg', 'image/png', 'image/webp'],
};

export const profilePhotoPaths: Subject = ({ api, media, signedIn }) => {
  const photos = new Map<string, StoredFile>();

  api.put('/profile/photo', signedIn, onceForEachKey(), async (c) => {
    const { person } = c.var;
    // Reading comes first, so a refused file leaves the earlier photo in place.
    const photo = await readUpload(c, photoRule);
    photos.delete(person.photoUrl ?? '');
    person.photoUrl = `/media/profile-photos/${randomUUID()}`;
    photos.set(person.photoUrl, photo);
    return c.json({ profile_photo_url: person.photoUrl });
  });

  api.delete('/profile/photo', signedIn, (c) => {
    photos.delete(c.var.person.photoUrl ?? '');
    c.var.person.photoUrl = null;
    return c.body(null, 204);
  });

  media.get('/profile-photos/:id', (c) => {
    // The request path must equal the stored URL in full, including `/media`.
    const photo = photos.get(c.req.path);
    if (!photo) throw notFound('The photo', 'PROFILE_PHOTO_NOT_FOUND');
    return sendFile(c, photo);
  });
};
