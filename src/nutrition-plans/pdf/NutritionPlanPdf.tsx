/*
 * Shows one card that either fetches a plan's PDF or opens the copy on the phone. `useStoredPdf`
 * first looks in the user's store; its answer decides what a press does, which text appears and
 * whether being offline matters. A finished download puts its file into the same `stored` state,
 * so the next press opens it. Downloading and opening each run through `useWrite`, which supplies
 * their busy state and outcome.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Card, Skeleton, StateLabel } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { openUrl } from '@/platform/urlOpener';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { type StoredPlanPdf } from '@/session/planPdfs/PlanPdfStore';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { useWrite } from '@/shell/queries/useWrite';
import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { useNutritionPlanApi } from '../plans/planQueries';
import { printedId } from './printedId';
import { NutritionPlanPdfStore } from './NutritionPlanPdfStore';

/**
 * Both the visible title and the name that a screen reader announces.
 */
const TITLE = 'دانلود نسخه PDF برنامه غذایی';

/**
 * Downloads the plan's PDF once, then opens the stored file, even offline. When the PDF changes, the `key` remounts
 * `PrintedPlan`, so that a pending download of the old PDF isn't taken for the new one.
 */
export function NutritionPlanPdf({ plan }: { plan: NutritionPlan }) {
  const id = printedId(plan);
  return <PrintedPlan key={id} id={id} planId={plan.id} />;
}

type PrintedPlanProps = { id: string; planId: string };

/**
 * The press handler checks `isDisabled` itself. Once a file is stored, the failure message follows
 * `open` instead of `download`.
 */
function PrintedPlan(printed: PrintedPlanProps) {
  const isOffline = useConnectivityStatus() === 'offline';
  const { stored, isChecking, download, open } = useStoredPdf(printed);
  // Offline matters only when the store is known to be empty: with a stored file the card stays
  // usable, and during the check it's too early to tell.
  const isUnreachable = isOffline && !stored && !isChecking;
  // Waiting for the check also keeps a download from starting while `store.get` is pending; its
  // late result could otherwise replace the downloaded file with null.
  const isDisabled = isChecking || isUnreachable || download.isBusy;
  return (
    <View style={styles.tool}>
      <Card
        accessibilityLabel={TITLE}
        {...announcedState({ busy: download.isBusy, disabled: isDisabled })}
        onPress={() => isDisabled || (stored ? open.run(stored) : download.run())}
        style={[styles.row, getRowDirectionStyle(), isDisabled && styles.disabled]}
      >
        <AppIcon color={colors.aqua} name="document" size={iconSize.lg} />
        <View style={styles.texts}>
          <Text style={textStyles.name}>{TITLE}</Text>
          <Text style={textStyles.mutedText}>دریافت فایل چاپی کامل با روزها، عکس غذاها و جدول ماکروها</Text>
          {download.isBusy && <StateLabel label="در حال دریافت…" small state="now" />}
          {stored && <StateLabel label="روی گوشی ذخیره شده؛ برای باز کردن بزن" small state="done" />}
        </View>
      </Card>
      {isChecking && <Skeleton height={4} />}
      {isUnreachable && <Text style={[textStyles.label, styles.offline]}>برای دریافت PDF به اینترنت وصل شو.</Text>}
      <WriteFailure
        compact
        fallback="دریافت یا باز کردن PDF انجام نشد؛ دوباره تلاش کن."
        outcome={(stored ? open : download).outcome}
      />
    </View>
  );
}

/**
 * `stored` has three states: undefined while the store is being read, null when it has no file for
 * this id, and the file itself.
 */
function useStoredPdf({ id, planId }: PrintedPlanProps) {
  const api = useNutritionPlanApi();
  const userId = useMobileAuth().user?.id ?? '';
  // Memoized because the effect below depends on the store: a new instance on each render would
  // read the files again each time.
  const store = useMemo(() => new NutritionPlanPdfStore(userId), [userId]);
  /** Undefined until the store has been read. */
  const [stored, setStored] = useState<StoredPlanPdf | null>();

  useEffect(() => {
    let isShown = true;
    // If the store can't be read, it counts as empty: the member can download the PDF again.
    const found = store.get(id).catch(() => null);
    // A result that arrives after unmounting, or after the id or store has changed, is ignored.
    void found.then((pdf) => isShown && setStored(pdf));
    return () => {
      isShown = false;
    };
  }, [id, store]);

  const download = useWrite(
    () => ({
      // The order matters: removal starts after the new file has been saved, so a failed download
      // or save doesn't get as far as deleting older files. It also skips `setStored`, and the
      // card keeps offering the download.
      before: async () => {
        const pdf = await store.save(id, await api.downloadPdf(planId));
        // Files that can't be removed now are deleted when the user signs out.
        await store.removeOthers(planId, id).catch(() => undefined);
        setStored(pdf);
      },
      // Nothing is left to send, since `before` has already fetched and stored the PDF.
      send: async () => undefined,
    }),
    { changesNothing: true },
  );
  // Takes the file as an argument of `run`, so it opens the one that was shown when the member
  // pressed.
  const open = useWrite(({ uri }: StoredPlanPdf) => ({ send: () => openUrl(uri) }), { changesNothing: true });
  return { stored, isChecking: stored === undefined, download, open };
}

const { colors, iconSize, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  tool: { gap: spacing[2] },
  row: { alignItems: 'center', gap: spacing[3] },
  disabled: { opacity: 0.52 },
  texts: { alignItems: 'flex-start', flex: 1 },
  offline: { color: colors.amber },
});
