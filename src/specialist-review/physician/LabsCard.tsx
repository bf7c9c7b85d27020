/*
 * Renders the laboratory part of the physician's open case. Both text fields show the desk's typed
 * work: `changeTyped` stores a keystroke, and `useTyped` then renders the card again with the new
 * text. There is one notes field for the whole card, which according to its hint serves both the
 * request and the review of a document. Outcomes appear beside their buttons, under `LAB_REQUEST`
 * for the request and under the document's id for a review.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button, Card, SectionHeader, TextField } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { dottedFacts } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useSinglePress } from '@/design/useSinglePress';
import { type LabDocument } from '@/nutrition-tracking/clinical/clinicalRecords';
import { labReviewStatusLabel } from '@/nutrition-tracking/clinical/clinicalStatus';
import { QueryState } from '@/shell/queries/QueryState';
import { DeskOutcome } from '../desk/DeskOutcome';
import { useTyped } from '../desk/typedWork';
import { UnsentWords } from '../desk/UnsentWords';
import { LAB_REQUEST } from './clinicalWrites';
import { type PhysicianDesk } from './usePhysicianDesk';

/** The member's laboratory results, and the form to request more tests. */
export function LabsCard({ desk }: { desk: PhysicianDesk }) {
  const { labs, isOffline, isClosed, isReadOnly, isBusy, isWorking, notice, changeTyped, requestLabs } = desk;
  // Selects the whole stored object, which keeps its identity until the next change, as
  // `useSyncExternalStore` requires. A selector that built a new object with these two fields
  // would return a different value each time and cause endless renders. In return, typing in any
  // other field of the case also renders this card again.
  const { requestedTests, labReviewNotes } = useTyped(desk, (work) => work);
  // Any pending write locks the fields as well as the buttons, so that the text doesn't change
  // while it may be in use.
  const editable = !isReadOnly && !isBusy;
  // The text for an empty list is held back while offline or after an error, because the list then
  // doesn't prove that the member has no results. In a closed case the notes field is blank, and
  // `UnsentWords` shows the remaining notes as selectable text, unless they are only whitespace.
  return (
    <Card style={styles.card}>
      <SectionHeader small title="آزمایش‌های کاربر" />
      <QueryState
        audience="physician"
        offlineMessage="پرونده‌های آزمایش در حالت آفلاین در دسترس نیستند."
        placeholder={150}
        query={labs}
      >
        {(documents) => (
          <>
            {documents.length === 0 && !isOffline && !labs.isError && (
              <Text style={textStyles.mutedText}>آزمایشی ثبت نشده است.</Text>
            )}
            {documents.map((document, index) => (
              <DocumentRow key={document.id} desk={desk} divided={index > 0} document={document} />
            ))}
          </>
        )}
      </QueryState>
      <TextField
        editable={editable}
        hint="آزمایش‌ها را با ویرگول فارسی یا انگلیسی جدا کن."
        label="آزمایش‌های درخواستی"
        onChangeText={(text) => changeTyped(() => ({ requestedTests: text }))}
        value={requestedTests}
      />
      <TextField
        multiline
        editable={editable}
        hint="این توضیح برای درخواست آزمایش یا ثبت بررسی استفاده می‌شود."
        label="یادداشت بررسی آزمایش"
        numberOfLines={3}
        onChangeText={(text) => changeTyped(() => ({ labReviewNotes: text }))}
        value={isClosed ? '' : labReviewNotes}
      />
      {isClosed && <UnsentWords words={labReviewNotes.trim()} />}
      {!isReadOnly && (
        <Button
          disabled={isBusy}
          label="درخواست آزمایش"
          loading={isWorking(LAB_REQUEST)}
          onPress={requestLabs}
          variant="secondary"
        />
      )}
      <DeskOutcome notice={notice} noticeId={LAB_REQUEST} />
    </Card>
  );
}

type DocumentRowProps = { desk: PhysicianDesk; document: LabDocument; divided: boolean };

function DocumentRow({ desk, document, divided }: DocumentRowProps) {
  const { isReadOnly, isBusy, isWorking, notice, reviewLab } = desk;
  const { id, original_filename, review_status, laboratory_name, user_note } = document;
  // Every other status counts as not reviewed, so such a document is offered for review.
  const isReviewed = review_status === 'reviewed';
  // The button switches between two statuses: `reviewed` becomes `requires_follow_up`, and
  // anything else becomes `reviewed`. The label depends on the same flag and names the status that
  // the press will set, so change the two together.
  const review = useSinglePress(isReviewed, () => reviewLab(document, isReviewed ? 'requires_follow_up' : 'reviewed'));
  return (
    <View style={[styles.document, divided && styles.divided]}>
      <View style={styles.row}>
        <View style={styles.names}>
          <Text style={textStyles.text}>{withDirectionMark(original_filename)}</Text>
          <Text style={textStyles.label}>{dottedFacts([labReviewStatusLabel(review_status), laboratory_name])}</Text>
          {user_note ? <Text style={textStyles.text}>{withDirectionMark(user_note)}</Text> : null}
        </View>
        {!isReadOnly && (
          <Button
            quiet
            disabled={isBusy}
            label={isReviewed ? 'ثبت نیازمند توجه' : 'ثبت بررسی'}
            loading={isWorking(id)}
            onPress={review}
            variant="ghost"
          />
        )}
      </View>
      <DeskOutcome notice={notice} noticeId={id} />
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  document: { gap: spacing[3] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[3] },
  row: { ...RTL_ROW, alignItems: 'center', flexWrap: 'wrap', gap: spacing[3] },
  names: { flexBasis: 140, flexGrow: 1, flexShrink: 1 },
});
