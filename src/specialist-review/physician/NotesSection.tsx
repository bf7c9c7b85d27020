import { StyleSheet } from 'react-native';
import { Card, SectionHeader, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { type PhysicianDesk } from './usePhysicianDesk';

type NotesSectionProps = Pick<PhysicianDesk, 'work' | 'write' | 'isReadOnly' | 'isBusy'>;

export function NotesSection({ work, write, isReadOnly, isBusy }: NotesSectionProps) {
  const editable = !isReadOnly && !isBusy;
  return (
    <Card style={styles.card}>
      <SectionHeader small title="یادداشت‌های پرونده" />
      <TextField
        multiline
        editable={editable}
        hint="برای درخواست تغییر یا رد نسخه، این توضیح الزامی است."
        label="یادداشت قابل مشاهده برای کاربر"
        numberOfLines={5}
        onChangeText={(notes) => write(() => ({ notes }))}
        value={work.notes}
      />
      <TextField
        multiline
        editable={editable}
        hint="این یادداشت فقط برای تیم تخصصی قابل مشاهده است."
        label="یادداشت محرمانه پزشک"
        numberOfLines={4}
        onChangeText={(internalNotes) => write(() => ({ internalNotes }))}
        value={work.internalNotes}
      />
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: korvantaTokens.spacing[4] } });
