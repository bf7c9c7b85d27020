/*
 * Edits the physician's two notes on a case, one for the member and one for the specialist team.
 * Both values come from the desk's typed work and return through `changeTyped`, so no copy lives
 * here that unmounting could lose. Once the case is closed, text that did not reach the plan
 * leaves the fields and is shown as unsent.
 */
import { StyleSheet } from 'react-native';
import { Card, SectionHeader, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { useTyped } from '../desk/typedWork';
import { UnsentWords } from '../desk/UnsentWords';
import { type PhysicianDesk } from './usePhysicianDesk';

export function NotesSection({ desk }: { desk: PhysicianDesk }) {
  const { plan, isClosed, isReadOnly, isBusy, changeTyped } = desk;
  const { notes, internalNotes } = useTyped(desk, (work) => work);
  const editable = !isReadOnly && !isBusy;
  // The notes may have arrived with a decision whose response got lost.
  const haveArrived = notes.trim() !== '' && notes.trim() === plan?.physician_user_visible_notes;
  // The visible note decides for both fields: ' a ' against a plan holding 'a' counts as arrived,
  // and both keep their text. An empty visible note does not, so an internal note alone still
  // moves to the unsent words.
  const areUnsent = isClosed && !haveArrived;
  return (
    <>
      <Card style={styles.card}>
        <SectionHeader small title="یادداشت‌های پرونده" />
        <TextField
          multiline
          editable={editable}
          hint="برای درخواست تغییر یا رد نسخه، این توضیح الزامی است."
          label="یادداشت قابل مشاهده برای کاربر"
          numberOfLines={5}
          onChangeText={(text) => changeTyped(() => ({ notes: text }))}
          value={areUnsent ? '' : notes}
        />
        <TextField
          multiline
          editable={editable}
          hint="این یادداشت فقط برای تیم تخصصی قابل مشاهده است."
          label="یادداشت محرمانه پزشک"
          numberOfLines={4}
          onChangeText={(text) => changeTyped(() => ({ internalNotes: text }))}
          value={areUnsent ? '' : internalNotes}
        />
      </Card>
      {areUnsent && <UnsentWords words={`${notes.trim()}\n${internalNotes.trim()}`.trim()} />}
    </>
  );
}

const styles = StyleSheet.create({ card: { gap: korvantaTokens.spacing[4] } });
