import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { formatPersianDate } from '@/core/calendar/tehranTime';
import { untilGone } from '@/core/errors/lostAnswers';
import { Button, Card, Dialog, EmptyState, Facts, Notice, SectionHeader, StateLabel } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts, figureText, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { openUrl } from '@/platform/urlOpener';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { useOneAtATime } from '../useOneAtATime';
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

/** The member's laboratory results, with what the physician says of them. */
export function LabDocumentsCard() {
  const documents = useLabDocuments();
  const { isBusy, openedId, error, open, remove } = useLabDocumentActions();
  const [leaving, setLeaving] = useState<LabDocument | null>(null);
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
      {error && <Notice compact message={error} variant="danger" />}
      <QueryState
        context="nutrition"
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
                <DocumentRow
                  key={document.id}
                  disabled={isBusy}
                  document={document}
                  isFirst={index === 0}
                  isOpening={openedId === document.id}
                  onDelete={() => setLeaving(document)}
                  onOpen={() => open(document)}
                />
              ))}
            </View>
          )
        }
      </QueryState>
      <Dialog
        busy={isBusy}
        confirmLabel="حذف پرونده"
        destructive
        error={leaving && error}
        message={leaving ? `پرونده «${leaving.original_filename}» حذف شود؟` : ''}
        onClose={() => setLeaving(null)}
        onConfirm={() => leaving && remove(leaving, () => setLeaving(null))}
        title="حذف پرونده آزمایش"
        visible={leaving !== null}
      />
    </Card>
  );
}

/** One document at a time is opened or deleted. */
function useLabDocumentActions() {
  const { user } = useMobileAuth();
  const api = useNutritionTrackingApi();
  const queryClient = useQueryClient();
  const { isBusy, run } = useOneAtATime();
  const [openedId, setOpenedId] = useState<string | null>(null);
  const [error, setError] = useState<string | null>(null);
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const perform = (fallback: string, action: (userId: string) => Promise<void>) =>
    run(async () => {
      if (!user) return setError('برای مشاهده پرونده، ابتدا وارد حساب کاربری شو.');
      setError(null);
      await action(user.id).catch((failure: unknown) => setError(clinicalErrorMessage(failure, fallback)));
    });

  return {
    isBusy,
    openedId: isBusy ? openedId : null,
    error,
    open(document: LabDocument) {
      setOpenedId(document.id);
      return perform('فایل خصوصی آزمایش باز نشد؛ دوباره تلاش کن.', async (userId) => {
        const token = labAccessToken((await api.grantLabAccess(document.id)).access_url);
        const file = await saveLabDocument(userId, document, () => api.downloadLabDocument(document.id, token));
        // Nobody waits any more once the page has gone.
        if (isShown.current) await openUrl(file.uri);
      });
    },
    remove(document: LabDocument, onRemoved: () => void) {
      setOpenedId(null);
      return perform('حذف پرونده آزمایش انجام نشد.', async (userId) => {
        await untilGone(api.deleteLabDocument(document.id));
        await removeLabDocumentCopies(userId, document);
        onRemoved();
        await queryClient.invalidateQueries({ queryKey: nutritionKeys.labs() });
      });
    },
  };
}

type DocumentRowProps = {
  document: LabDocument;
  isFirst: boolean;
  disabled: boolean;
  isOpening: boolean;
  onOpen: () => void;
  onDelete: () => void;
};

function DocumentRow({ document, isFirst, disabled, isOpening, onOpen, onDelete }: DocumentRowProps) {
  const { content_type, byte_size, review_status, category } = document;
  const notes = document.user_note ?? document.review_notes;
  return (
    <View style={[styles.document, !isFirst && styles.divided]}>
      <View style={styles.heading}>
        <View style={styles.title}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            {document.original_filename}
          </Text>
          <Text style={textStyles.label}>{dottedFacts([content_type, fileSizeText(byte_size)])}</Text>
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
      {notes ? <Text style={textStyles.mutedText}>{notes}</Text> : null}
      <View style={styles.buttons}>
        <Button
          disabled={disabled && !isOpening}
          label="مشاهده امن"
          loading={isOpening}
          onPress={onOpen}
          quiet
          style={styles.button}
          variant="secondary"
        />
        <Button disabled={disabled} label="حذف" onPress={onDelete} quiet style={styles.button} variant="danger" />
      </View>
    </View>
  );
}

const KIB = 1024;

export function fileSizeText(bytes: number): string {
  if (bytes < KIB) return figureText(bytes, { unit: 'بایت' });
  return bytes < KIB * KIB
    ? figureText(Math.round(bytes / KIB), { unit: 'کیلوبایت' })
    : figureText(Math.round(bytes / KIB / KIB), { unit: 'مگابایت' });
}

function testDateText(date: string | null): string {
  if (!date) return NOT_RECORDED;
  try {
    return unbroken(formatPersianDate(date));
  } catch {
    return date;
  }
}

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
