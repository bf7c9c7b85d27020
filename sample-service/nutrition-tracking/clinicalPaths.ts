/*
 * Lets signed-in members manage their own lab documents and see their lab requests and supplement
 * orders. An upload passes the file rule, a check of its first bytes and the field schema before
 * `addDocument` stores it. Reading a file takes two calls: the access grant returns a URL with a
 * token, and the file route accepts that token for the same document only.
 */
import { z } from 'zod';
import { date, text, uuid } from '../fields';
import { Problem } from '../problem';
import { readBody, readValue } from '../requests';
import { type Subject } from '../serviceContext';
import { onceForEachKey, readForm, sendFile, type StoredFile } from '../uploads';
import { openAccessGrants } from './accessGrants';
import { openClinicalCare, publicRecord, supplements } from './clinicalCare';

const documentRule = {
  field: 'file',
  maxBytes: 12 * 1024 * 1024,
  contentTypes: ['application/pdf', 'image/jpeg', 'image/png'],
};
/**
 * A form may send `request_ids` once or repeatedly. Wrapping and flattening gives a list in both
 * cases: a single id becomes a list of one, and a list stays as it is.
 */
const details = z.strictObject({
  test_date: date.optional(),
  laboratory_name: text({ max: 200 }).optional(),
  user_note: text({ max: 2000 }).optional(),
  category: text({ max: 100 }).optional(),
  request_id: uuid.optional(),
  request_ids: z.preprocess((value) => [value].flat(), z.array(uuid).max(20)).optional(),
});
const acknowledgement = z.strictObject({ adherence_note: text({ max: 2000 }).nullable().optional() });

/** The first bytes of each file type, to detect files with a wrong content type. */
const signatures: Record<string, number[]> = {
  'application/pdf': [0x25, 0x50, 0x44, 0x46],
  'image/jpeg': [0xff, 0xd8, 0xff],
  'image/png': [0x89, 0x50, 0x4e, 0x47],
};
/**
 * Each type that `documentRule` accepts needs an entry in `signatures`, or the lookup fails. A
 * file shorter than its signature is refused, since a missing byte is undefined.
 */
const isGenuine = ({ bytes, contentType }: StoredFile) =>
  signatures[contentType]!.every((byte, index) => bytes[index] === byte);

/** The member's lab documents, lab requests and supplements. */
export const clinicalPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const care = context.shared(openClinicalCare);
  const grants = context.shared(openAccessGrants);

  api.get('/nutrition/labs', signedIn, (c) => c.json(care.documentsOf(c.var.person.id).map(publicRecord)));

  api.post('/nutrition/labs', signedIn, onceForEachKey(), async (c) => {
    const { file, fields } = await readForm(c, documentRule, {
      size: 'LAB_DOCUMENT_TOO_LARGE',
      type: 'INVALID_LAB_DOCUMENT',
    });
    if (!isGenuine(file)) throw new Problem(422, 'INVALID_LAB_DOCUMENT', 'The file is not what it says.');
    const given = readValue(fields, details);
    // Omitted fields become null. The ids from both request fields are merged without repeats: A
    // plus the list A, B gives A, B.
    const reply = care.addDocument(
      c.var.person.id,
      file,
      {
        test_date: given.test_date ?? null,
        laboratory_name: given.laboratory_name ?? null,
        category: given.category ?? null,
        user_note: given.user_note ?? null,
      },
      [...new Set([...(given.request_id ? [given.request_id] : []), ...(given.request_ids ?? [])])],
    );
    return c.json(reply, 201);
  });

  api.delete('/nutrition/labs/:id', signedIn, (c) => {
    // The lookup includes the member's id, so another member's document gives a 404 and isn't
    // removed.
    care.removeDocument(care.requireDocument(c.req.param('id'), c.var.person.id));
    return c.body(null, 204);
  });

  api.post('/nutrition/labs/:id/access-grant', signedIn, (c) => {
    const { id } = care.requireDocument(c.req.param('id'), c.var.person.id);
    return c.json(grants.issue(`/api/v1/nutrition/labs/${id}/file`, id));
  });

  api.get('/nutrition/labs/:id/file', signedIn, (c) => {
    const { id, file } = care.requireDocument(c.req.param('id'), c.var.person.id);
    // The token comes on top of the ownership check above and doesn't replace it.
    grants.require(c.req.query('token'), id);
    return sendFile(c, file);
  });

  api.get('/nutrition/lab-requests', signedIn, (c) => c.json(care.requestsOf(c.var.person.id).map(publicRecord)));

  api.get('/nutrition/supplements/catalogue', signedIn, (c) =>
    c.json(
      supplements.map(({ id, name_fa, name_en, verification_status }) => ({
        id,
        name_fa,
        name_en,
        verification_status,
      })),
    ),
  );

  // Drafts stay hidden until they have moved to another status.
  api.get('/nutrition/supplement-orders', signedIn, (c) =>
    c.json(
      care
        .ordersOf(c.var.person.id)
        .filter(({ status }) => status !== 'draft')
        .map(publicRecord),
    ),
  );

  api.post('/nutrition/supplement-orders/:id/acknowledge', signedIn, async (c) => {
    await readBody(c, acknowledgement);
    // The time counts only on the first call; later ones still get a 204.
    care.acknowledge(c.var.person.id, c.req.param('id'), new Date(now()).toISOString());
    return c.body(null, 204);
  });
};
