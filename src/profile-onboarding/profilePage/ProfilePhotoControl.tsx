import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { checkedReply } from '@/core/checkedReply';
import { Button, Card, Notice } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { deleteFile, readFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { createTransportUploadExecutor } from '@/session/uploads/transportUploadExecutor';
import { UploadCancellationError } from '@/session/uploads/uploadFailure';
import { type UploadHandle, UploadManager } from '@/session/uploads/UploadManager';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { PersonCircle } from './PersonCircle';
import {
  createProfilePhotoUploadJob,
  profilePhotoErrorMessage,
  profilePhotoMimeTypeForAsset,
  resolveProfilePhotoUrl,
} from './profilePhoto';

type ProfilePhotoControlProps = {
  /** As the service sent it. */
  photoUrl: string | null;
  /** The member's name. */
  label: string;
  onChanged: (photoUrl: string | null) => void;
};

export function ProfilePhotoControl({ photoUrl, label, onChanged }: ProfilePhotoControlProps) {
  const { request, upload: send } = useMobileAuth();
  const [queue] = useState(() => new UploadManager({ executor: createTransportUploadExecutor({ upload: send }) }));
  const [busy, setBusy] = useState<'pick' | 'delete' | null>(null);
  const [error, setError] = useState<string | null>(null);
  const upload = useRef<UploadHandle | null>(null);

  useAndroidBackHandler(
    'upload',
    () => {
      upload.current?.cancel();
      return upload.current !== null;
    },
    busy === 'pick',
  );

  async function run(action: 'pick' | 'delete', act: () => Promise<void>) {
    if (busy) return;
    setBusy(action);
    setError(null);
    try {
      await act();
    } catch (failure) {
      if (!(failure instanceof UploadCancellationError)) setError(profilePhotoErrorMessage(failure));
    } finally {
      upload.current = null;
      setBusy(null);
    }
  }

  async function replacePhoto() {
    const picture = await picturePicker.pick({ cropsToSquare: true });
    if (!picture) return;
    try {
      const mimeType = profilePhotoMimeTypeForAsset(picture);
      if (!mimeType) throw new Error('Unsupported profile photo format');
      const { width, height, uri } = picture;
      upload.current = queue.enqueue(
        createProfilePhotoUploadJob({ bytes: await readFile(uri), width, height, mimeType }),
      );
      const reply = checkedReply<{ profile_photo_url: string }>(
        'profile photo',
        await upload.current.promise,
        ({ profile_photo_url }) => typeof profile_photo_url === 'string',
      );
      onChanged(resolveProfilePhotoUrl(reply.profile_photo_url));
    } finally {
      void deleteFile(picture.uri);
    }
  }

  async function deletePhoto() {
    await request({ path: '/api/v1/profile/photo', method: 'DELETE' });
    onChanged(null);
  }

  return (
    <Card accessibilityLabel="عکس پروفایل" role="group" style={styles.card}>
      <View style={styles.identity}>
        <PersonCircle filled name={label} photoUrl={photoUrl} size={56} />
        <View style={styles.texts}>
          <Text style={textStyles.name}>تصویر حساب</Text>
          <Text style={textStyles.mutedText}>یک تصویر مربعی انتخاب کن تا در حساب و فضای متخصص نمایش داده شود.</Text>
        </View>
      </View>
      {error && <Notice compact message={error} variant="danger" />}
      <View style={styles.actions}>
        <Button
          disabled={busy === 'delete'}
          label={photoUrl ? 'تعویض عکس' : 'افزودن عکس'}
          loading={busy === 'pick'}
          onPress={() => void run('pick', replacePhoto)}
          style={styles.action}
          variant="secondary"
        />
        {photoUrl && (
          <Button
            quiet
            disabled={busy === 'pick'}
            label="حذف عکس"
            loading={busy === 'delete'}
            onPress={() => void run('delete', deletePhoto)}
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
