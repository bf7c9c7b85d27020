import { expectRefusals, openTestService } from '../testing/openTestService';

test('refuses a time zone that nobody lives in', () =>
  expectRefusals([
    {
      path: '/api/v1/profile/timezone',
      method: 'PUT',
      as: 'training',
      body: { timezone: 'Asia/Nowhere' },
      status: 422,
      code: 'TIMEZONE_INVALID',
      fields: ['timezone'],
    },
  ]));

test('an upload that is sent again with its key is stored once', async () => {
  const { origin, service, signIn } = openTestService();
  const token = await signIn('training');
  const boundary = '----KorvantaBoundarym1a2b3c40';
  const upload = async (key: string, contentType = 'image/png') => {
    const reply = await service.fetch(`${origin}/api/v1/profile/photo`, {
      method: 'PUT',
      headers: {
        Authorization: `Bearer ${token}`,
        Origin: origin,
        'Content-Type': `multipart/form-data; boundary=${boundary}`,
        'Idempotency-Key': key,
      },
      body: [
        `--${boundary}`,
        'Content-Disposition: form-data; name="file"; filename="profile-photo.png"',
        `Content-Type: ${contentType}`,
        '',
        'picture',
        `--${boundary}--`,
        '',
      ].join('\r\n'),
    });
    return reply.json();
  };
  const [first, again] = await Promise.all([upload('first-key'), upload('first-key')]);
  expect(again).toEqual(first);
  const photo = await service.fetch(`${origin}${first.profile_photo_url}`);
  expect([photo.headers.get('Content-Type'), await photo.text()]).toEqual(['image/png', 'picture']);
  expect(await upload('second-key')).not.toEqual(first);
  expect((await upload('third-key', 'image/gif')).code).toBe('unsupported_format');
  expect((await upload('short')).code).toBe('INVALID_IDEMPOTENCY_KEY');
});
