import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { inWords } from '@/core/calendar/inWords';
import { formatPersianDate } from '@/core/calendar/tehranTime';
import { Button, Card, Dialog, EmptyState, Facts, Outcome, SectionHeader, StateLabel } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { dottedFacts, figureText, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { openUrl } from '@/platform/urlOpener';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { QueryState } from '@/shell/queries/QueryState';
import { type Write } from '@/shell/queries/useWrite';
import { useCheckedWrite } from '@/shell/queries/useCheckedWrite';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { clinicalErrorMessage } from './clinicalErrorMessage';
import { useLabDocuments } from './clinicalQueries';
import { type LabDocument } from './clinicalRecords';
import { labReviewStatusLabel } from './clinicalStatus';
import { labAccessToken, removeLabDocumentCopies, saveLabDocument } from './labDocumentFiles';

const NOT_RECORDED = 'ثبت نشده';

const states = new Map([
  ['uploaded', 'now'],
  ['pending_review', 'now'],
  ['reviewed', 'done'],
  ['requires_follow_up', 'attention'],
] as const);

/** The member's laboratory results, with the physician's review. */
export function LabDocumentsCard() {
  const documents = useLabDocuments();
  const count = documents.data?.length;
  return (
    <Card style={styles.card}>
      <SectionHeader
        small
        title="پرونده‌های آزمایش"
        trailing={
          count !== undefined && <Text style={textStyles.mutedText}>{figureText(count, { unit: 'فایل' })}</Text>
        }
      />
      <QueryState
        notRefreshedMessage="آخرین فهرست پرونده‌ها نمایش داده می‌شود."
        offlineMessage="برای مشاهده پرونده‌های آزمایش به اینترنت وصل شو."
        placeholder={280}
        query={documents}
      >
        {(list) =>
          list.length === 0 ? (
            <EmptyState title="هنوز پرونده‌ای ثبت نشده است">اولین نتیجه آزمایش را از فرم بالا اضافه کن.</EmptyState>
          ) : (
            <View>
              {list.map((document, index) => (
                <DocumentRow key={document.id} document={document} isFirst={index === 0} />
              ))}
            </View>
          )
        }
      </QueryState>
    </Card>
  );
}

function DocumentRow({ document, isFirst }: { document: LabDocument; isFirst: boolean }) {
  const { content_type, byte_size, review_status, category } = document;
  return (
    <View style={[styles.document, !isFirst && styles.divided]}>
      <View style={styles.heading}>
        <View style={styles.title}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            {withDirectionMark(document.original_filename)}
          </Text>
          <Text style={textStyles.label}>
            {dottedFacts([content_type, byte_size === null ? '' : fileSizeText(byte_size)])}
          </Text>
        </View>
        <StateLabel
          label={labReviewStatusLabel(review_status)}
          small
          state={states.get(review_status as 'uploaded') ?? 'idle'}
        />
      </View>
      <Facts
        facts={[
          { label: 'تاریخ', value: testDateText(document.test_date) },
          { label: 'آزمایشگاه', value: document.laboratory_name ?? NOT_RECORDED },
          ...(category ? [{ label: 'دسته‌بندی', value: category }] : []),
        ]}
      />
      {[document.user_note, document.review_notes].map(
        (note, index) =>
          note && (
            <Text key={index} style={textStyles.mutedText}>
              {withDirectionMark(note)}
            </Text>
          ),
      )}
      <DocumentControls document={document} />
    </View>
  );
}

/** Opens or deletes a document. Each screen runs only one of these actions at a time. */
function useDocumentWrite<Before>(fallback: string, writeFor: (userId: string) => Write<unknown, Before>) {
  const { user } = useMobileAuth();
  return useCheckedWrite(() => (user ? writeFor(user.id) : 'برای مشاهده پرونده، ابتدا وارد حساب کاربری شو.'), {
    subject: 'laboratory documents',
    tell: (error) => ({ message: clinicalErrorMessage(error, fallback) }),
  });
}

function DocumentControls({ document }: { document: LabDocument }) {
  const api = useNutritionTrackingApi();
  const [isAsking, setIsAsking] = useState(false);
  const opening = useDocumentWrite('فایل خصوصی آزمایش باز نشد؛ دوباره تلاش کن.', (userId) => ({
    async before() {
      const token = labAccessToken((await api.grantLabAccess(document.id)).access_url);
      return saveLabDocument(userId, document, () => api.downloadLabDocument(document.id, token));
    },
    send: ({ uri }: { uri: string }) => openUrl(uri),
  }));
  const deletion = useDocumentWrite('حذف پرونده آزمایش انجام نشد.', (userId) => ({
    async send() {
      await removeLabDocumentCopies(userId, document);
      await api.deleteLabDocument(document.id);
    },
    removes: true,
    onDone: () => setIsAsking(false),
  }));
  return (
    <>
      <View style={styles.buttons}>
        <Button
          disabled={opening.isBusy}
          label="مشاهده امن"
          loading={opening.isRunning}
          onPress={() => opening.run()}
          quiet
          style={styles.button}
          variant="secondary"
        />
        <Button
          disabled={deletion.isBusy}
          label="حذف"
          onPress={() => {
            deletion.reset();
            setIsAsking(true);
          }}
          quiet
          style={styles.button}
          variant="danger"
        />
      </View>
      <Outcome compact {...opening.failure} variant="danger" />
      {isAsking ? (
        <Dialog
          busy={deletion.isBusy}
          confirmLabel="حذف پرونده"
          destructive
          error={deletion.failure.message}
          message={`پرونده «${document.original_filename}» حذف شود؟`}
          onClose={() => setIsAsking(false)}
          onConfirm={() => deletion.run()}
          title="حذف پرونده آزمایش"
          visible
        />
      ) : (
        <Outcome compact {...deletion.failure} variant="danger" />
      )}
    </>
  );
}

const KIB = 1024;

function fileSizeText(bytes: number): string {
  if (bytes < KIB) return figureText(bytes, { unit: 'بایت' });
  return bytes < KIB * KIB
    ? figureText(Math.round(bytes / KIB), { unit: 'کیلوبایت' })
    : figureText(Math.round(bytes / KIB / KIB), { unit: 'مگابایت' });
}

const testDateText = (date: string | null): string =>
  inWords(date, (day) => unbroken(formatPersianDate(day))) ?? (date || NOT_RECORDED);

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[3] },
  document: { gap: spacing[3], paddingVertical: spacing[4] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1 },
  heading: { ...RTL_ROW, columnGap: spacing[3], flexWrap: 'wrap', justifyContent: 'space-between' },
  title: { flexShrink: 1 },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  button: { flexGrow: 1 },
});
