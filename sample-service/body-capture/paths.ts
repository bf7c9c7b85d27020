/*
 * Registers the HTTP routes for body photo sessions: creating a session, uploading and serving its
 * photos, submitting it, and starting or reading its analysis. The sessions live in a store
 * obtained through context.shared, so the handlers keep no state of their own. A route with an id
 * in its path first resolves the session from the signed-in person's id together with that id,
 * then hands the session object to the store and answers with what the store makes of it.
 */
import { z } from 'zod';
import { bodyPhotoViews } from '@/body-capture/session/bodyPhotoRecords';
import { notFound, Problem } from '../problem';
import { readBody, readValue } from '../requests';
import { type Subject } from '../serviceContext';
import { readUpload, sendFile } from '../uploads';
import { openBodySessions } from './bodySessions';

const newSession = z.strictObject({ purpose: z.enum(['initial_plan', 'cycle_completion', 'progress_check']) });
/**
 * Both consents must be present with exactly these version strings. A body with granted set to
 * false still passes here; the submit handler decides what a refusal means.
 */
const submission = z.strictObject({
  model_training: z.strictObject({ granted: z.boolean(), version: z.literal('body-photo-model-training-v1') }),
  operational_processing: z.strictObject({ granted: z.boolean(), version: z.literal('body-photo-processing-v1') }),
});
const analysisStart = z.strictObject({ confirm_measurements_current: z.boolean() });
const photoRule = { field: 'file', maxBytes: 15 * 1024 * 1024, contentTypes: ['image/jpeg'] };
const photoParams = z.strictObject({ view: z.enum(bodyPhotoViews) });

/** Body photos and their analyses, accessible only to the member they show. */
export const bodyCapturePaths: Subject = (context) => {
  const { api, signedIn } = context;
  const bodies = context.shared(openBodySessions);
  const SESSION = '/body-photo-sessions/:id';

  api.get('/body-photo-sessions', signedIn, (c) =>
    c.json({ items: bodies.sessions(c.var.person.id).map(bodies.record) }),
  );

  api.post('/body-photo-sessions', signedIn, async (c) => {
    const { purpose } = await readBody(c, newSession);
    return c.json(bodies.record(bodies.create(c.var.person.id, purpose)), 201);
  });

  api.get(SESSION, signedIn, (c) => c.json(bodies.record(bodies.require(c.var.person.id, c.req.param('id')))));

  api.delete(SESSION, signedIn, (c) => {
    bodies.remove(bodies.require(c.var.person.id, c.req.param('id')));
    return c.body(null, 204);
  });

  api.put(`${SESSION}/photos/:view`, signedIn, async (c) => {
    // Looked up before the body is read, so if the lookup throws, the upload is never read.
    const session = bodies.require(c.var.person.id, c.req.param('id'));
    const { view } = readValue({ view: c.req.param('view') }, photoParams);
    // Size and type failures share the code that the signature check below uses, so a client
    // handles one code for any unusable file.
    const photo = await readUpload(c, photoRule, { size: 'BODY_PHOTO_INVALID', type: 'BODY_PHOTO_INVALID' });
    // A JPEG starts with the bytes FF D8, so this tests the content and not just the declared
    // type. An empty file has no first byte and fails too.
    const isJpeg = photo.bytes[0] === 0xff && photo.bytes[1] === 0xd8;
    if (!isJpeg) throw new Problem(422, 'BODY_PHOTO_INVALID', 'The file is no JPEG.');
    bodies.addPhoto(session, view, photo);
    return c.json(bodies.record(session));
  });

  api.get(`${SESSION}/photos/:view/content`, signedIn, (c) => {
    const { photos } = bodies.require(c.var.person.id, c.req.param('id'));
    // An unknown view fails validation here, while a known view without a photo gets the not-found
    // answer below.
    const photo = photos.get(readValue({ view: c.req.param('view') }, photoParams).view);
    if (!photo) throw notFound('The photo', 'BODY_PHOTO_NOT_FOUND');
    return sendFile(c, photo.file());
  });

  api.post(`${SESSION}/submit`, signedIn, async (c) => {
    const session = bodies.require(c.var.person.id, c.req.param('id'));
    const { model_training, operational_processing } = await readBody(c, submission);
    // Only this consent is a condition for submitting. The one for model training may be refused
    // and is passed on to submit as the member's choice.
    if (!operational_processing.granted) {
      throw new Problem(422, 'BODY_PHOTO_SUBMISSION_INCOMPLETE', 'The member has to agree first.');
    }
    bodies.submit(session, model_training.granted);
    return c.json(bodies.record(session));
  });

  api.get(`${SESSION}/analysis`, signedIn, (c) =>
    c.json(bodies.analysis(bodies.require(c.var.person.id, c.req.param('id')))),
  );

  for (const path of [`${SESSION}/analysis`, `${SESSION}/analysis/retry`]) {
    api.post(path, signedIn, async (c) => {
      // The path is a plain string here, so its parameters can't be inferred and the id may be
      // undefined for the type checker; the fallback satisfies it.
      const session = bodies.require(c.var.person.id, c.req.param('id') ?? '');
      // The body is read before startAnalysis is called, so an invalid one starts nothing.
      bodies.startAnalysis(session, (await readBody(c, analysisStart)).confirm_measurements_current);
      return c.json(bodies.analysis(session));
    });
  }

  api.get(`${SESSION}/comparison`, signedIn, (c) => {
    const comparison = bodies.comparison(bodies.require(c.var.person.id, c.req.param('id')));
    if (!comparison) throw notFound('An earlier session');
    return c.json(comparison);
  });

  api.get('/body-progress/timeline', signedIn, (c) => c.json({ items: bodies.timeline(c.var.person.id) }));
};
