/*
 * Lets a member replace or delete the account photo and reports the result through `onChanged`.
 * Replacing goes through `pickPhoto`, which turns a chosen picture into an upload job, and then
 * `sendPhoto`, which queues the job and waits for the new URL. Both changes share one `useWrite`,
 * which supplies the busy state and the error shown in the card. The handle of the running upload
 * lives in a ref, through which the Android Back button can cancel it.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { checkedReply } from '@/core/checkedReply';
import { Button, Card, Outcome } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { deleteFile, readFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { randomUuid } from '@/platform/random';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { createTransportUploadExecutor } from '@/session/uploads/transportUploadExecutor';
import { UploadCancellationError } from '@/session/uploads/uploadFailure';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { type UploadHandle, UploadManager } from '@/session/uploads/UploadManager';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useWrite } from '@/shell/queries/useWrite';
import { PersonCircle } from './PersonCircle';
import {
  createProfilePhotoUploadJob,
  profilePhotoErrorMessage,
  profilePhotoMimeTypeForAsset,
  resolveProfilePhotoUrl,
} from './profilePhoto';

type ProfilePhotoControlProps = {
  /** A path on the service, or a full URL. */
  photoUrl: string | null;
  /** The member's name. */
  label: string;
  /**
   * Gets the resolved URL after an upload and null after a deletion. It isn't called when the
   * member picks nothing or cancels the upload.
   */
  onChanged: (photoUrl: string | null) => void;
};

/** Null when no picture was chosen. */
async function pickPhoto(): Promise<UploadJob | null> {
  const picture = await picturePicker.pick({ cropsToSquare: true });
  if (!picture) return null;
  try {
    // The format is settled before the file is read, so an unsupported picture fails without
    // loading its bytes.
    const mimeType = profilePhotoMimeTypeForAsset(picture);
    if (!mimeType) throw new Error('Unsupported profile photo format');
    const { width, height, uri } = picture;
    const job = createProfilePhotoUploadJob({ bytes: await readFile(uri), width, height, mimeType });
    // A retry sends the same idempotency key, so that the service doesn't count it as another upload.
    return { ...job, idempotencyKey: randomUuid() };
  } finally {
    // Removes the picked file on success and on failure. The bytes are already in the job by then,
    // because `readFile` is awaited inside the `try`. The deletion isn't awaited, so the upload
    // doesn't wait for it.
    void deleteFile(picture.uri);
  }
}

export function ProfilePhotoControl({ photoUrl, label, onChanged }: ProfilePhotoControlProps) {
  const { request, upload: send } = useMobileAuth();
  // The initializer of `useState` runs once, so the control keeps a single queue across its
  // renders.
  const [queue] = useState(() => new UploadManager({ executor: createTransportUploadExecutor({ upload: send }) }));
  // A ref and not state: the Back handler must see the handle of this very moment, and a change to
  // it needs no render.
  const upload = useRef<UploadHandle | null>(null);
  // Resolves to the new URL, or to null when there is nothing to report: no picture was picked, or
  // the upload was cancelled. Other errors are thrown on to `useWrite`.
  async function sendPhoto(job: UploadJob | null): Promise<string | null> {
    if (!job) return null;
    try {
      upload.current = queue.enqueue(job);
      const reply = checkedReply<{ profile_photo_url: string }>(
        'profile photo',
        await upload.current.promise,
        ({ profile_photo_url }) => typeof profile_photo_url === 'string',
      );
      return resolveProfilePhotoUrl(reply.profile_photo_url);
    } catch (error) {
      // Cancelling is the member's own choice, so it ends like an unpicked picture and not as an
      // error message.
      if (error instanceof UploadCancellationError) return null;
      throw error;
    } finally {
      // Cleared however the upload ends, so that Back doesn't treat a finished upload as one it
      // can still cancel.
      upload.current = null;
    }
  }

  // With 'replace', the result of `before` is the job given to `send`, and a null URL is skipped
  // in `onDone`. With 'delete', null is the new state itself and has to reach `onChanged`.
  const changing = useWrite<'replace' | 'delete', string | null | undefined, UploadJob | null>(
    (change) =>
      change === 'replace'
        ? { before: pickPhoto, send: sendPhoto, isRepeatable: true, onDone: (url) => url && onChanged(url) }
        : {
            // The reply is replaced by null to fit the result type that both changes share.
            send: () => request({ path: '/api/v1/profile/photo', method: 'DELETE' }).then(() => null),
            removes: true,
            onDone: () => onChanged(null),
          },
    { subject: 'profile photo' },
  );

  useAndroidBackHandler(
    'upload',
    () => {
      upload.current?.cancel();
      // Still true right after `cancel()`, because the `finally` of `sendPhoto` runs only after
      // its `await` has settled, which is later than this line. While the picture is being picked
      // or read there is no handle yet, and the answer is false.
      return upload.current !== null;
    },
    changing.running === 'replace',
  );

  // Each button compares `running` with its own change: its own run shows as loading, and the
  // other one's run disables it.
  const { isBusy, outcome, run, running } = changing;
  return (
    <Card accessibilityLabel="عکس پروفایل" role="group" style={styles.card}>
      <View style={styles.identity}>
        <PersonCircle filled name={label} photoUrl={photoUrl} size={56} />
        <View style={styles.texts}>
          <Text style={textStyles.name}>تصویر حساب</Text>
          <Text style={textStyles.mutedText}>یک تصویر مربعی انتخاب کن تا در حساب و فضای متخصص نمایش داده شود.</Text>
        </View>
      </View>
      <Outcome
        compact
        attempt={outcome?.at}
        message={outcome?.error ? profilePhotoErrorMessage(outcome.error) : null}
        variant="danger"
      />
      <View style={styles.actions}>
        <Button
          disabled={isBusy && running !== 'replace'}
          label={photoUrl ? 'تعویض عکس' : 'افزودن عکس'}
          loading={running === 'replace'}
          onPress={() => run('replace')}
          style={styles.action}
          variant="secondary"
        />
        {photoUrl && (
          <Button
            quiet
            disabled={isBusy && running !== 'delete'}
            label="حذف عکس"
            loading={running === 'delete'}
            onPress={() => run('delete')}
            variant="danger"
          />
        )}
      </View>
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[3] },
  identity: { ...RTL_ROW, alignItems: 'center', gap: spacing[3] },
  texts: { flex: 1 },
  actions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  action: { flexGrow: 1 },
});
