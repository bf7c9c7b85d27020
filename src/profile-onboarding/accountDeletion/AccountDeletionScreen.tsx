/*
 * Loads the deletion status of the account and shows the card that fits it: a request form, a
 * cancel button or a final note. Both buttons go through `useDeletionChange`, which sends the
 * change and writes the returned status into the query cache under `queryKey`. The screen reads
 * the same cache entry, so the card switches without another GET. A service that demands a recent
 * sign-in leads to a logout and the sign-in page instead.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Button, Card, Notice, Outcome, ScreenHeader, TextField } from '@/design';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { openUrl } from '@/platform/urlOpener';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { useApi } from '@/session/useApi';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { useWrite } from '@/shell/queries/useWrite';
import { useGoBack } from '@/shell/routing/useGoBack';
import {
  accountDeletionError,
  type AccountDeletionStatus,
  createAccountDeletionApi,
  formatDeletionDate,
  isExactDeletionConfirmation,
} from './accountDeletionApi';

/**
 * Shared by the query of the screen and by `onDone` in `useDeletionChange`. If the two keys
 * differed, a finished write would not change the card.
 */
const queryKey = ['account-deletion'];

/** Schedules the deletion of the account, or cancels it during the grace period. */
export function AccountDeletionScreen() {
  const leave = useGoBack();
  const api = useApi(createAccountDeletionApi);
  // With `gcTime: 0` the cached status is dropped once the screen is gone, so a later visit
  // doesn't begin with an old one.
  const status = useQuery({ queryKey, queryFn: api.getStatus, gcTime: 0 });
  const [webFailure, setWebFailure] = useState<string | null>(null);
  const { isBusy, outcome, run } = useDeletionChange();
  // The handler returns true while a write runs, in line with the header's back button, which is
  // disabled for the same time.
  useAndroidBackHandler('wizard', () => isBusy);

  // Removes the message of an earlier attempt first, so that a message on the screen belongs to
  // the latest press. The path is simply appended to the origin and therefore has to begin with a
  // slash.
  function openPage(path: string) {
    setWebFailure(null);
    openUrl(getMobileRuntimeConfig().frontendOrigin + path).catch(() =>
      setWebFailure('صفحهٔ وب باز نشد. بعداً دوباره تلاش کن.'),
    );
  }

  // Built here but shown inside the status card, next to the button that caused it. It stays empty
  // until a first write has ended.
  const result = outcome && (
    <Outcome
      attempt={outcome.at}
      message={outcome.error ? accountDeletionError(outcome.error).message : doneMessages[outcome.input.kind]}
      variant={outcome.error ? 'danger' : 'success'}
    />
  );
  // The status card waits for data or for a first failed load. After a failure it gets an
  // undefined status and offers the request form, so that a deletion can be requested even while
  // the status can't be read.
  return (
    <Screen keyboardFocusAware contentContainerStyle={styles.page} contentWidth="reading">
      <ScreenHeader
        action={<Button disabled={isBusy} label="بازگشت" onPress={leave} variant="ghost" />}
        eyebrow="حساب / Account"
        subtitle="درخواست حذف حساب را از همین صفحه ثبت کن. این مسیر برای اعضای کروانتا، خارج از اپلیکیشن هم در دسترس است."
        title="حذف حساب کروانتا"
      />
      <Card style={styles.card}>
        <CardTitle>قبل از ثبت درخواست</CardTitle>
        <Text style={textStyles.mutedText}>
          پروفایل، برنامه‌ها، عکس‌های خصوصی، داده‌های تغذیه و پرونده‌های شخصی حذف می‌شوند.
        </Text>
        <Text style={textStyles.mutedText}>اطلاعات حداقلی عملیاتی فقط مطابق ماتریس نگهداری مصوب باقی می‌ماند.</Text>
      </Card>
      <QueryState
        failureMessage={status.error ? accountDeletionError(status.error).message : undefined}
        offlineMessage="برای دیدن وضعیت حذف حساب به اینترنت وصل شو."
        query={status}
      />
      {(status.data || status.errorUpdateCount > 0) && (
        <StatusCard
          busy={isBusy}
          onCancel={() => run({ kind: 'cancel' })}
          onRequest={(password) => run({ kind: 'request', password })}
          result={result}
          status={status.data}
        />
      )}
      <Card style={styles.card}>
        <CardTitle>دسترسی خارج از برنامه</CardTitle>
        <Text style={textStyles.mutedText}>اگر به برنامه دسترسی نداری، همین فرایند از صفحهٔ وب هم در دسترس است.</Text>
        <Button label="صفحه حذف حساب در وب" onPress={() => openPage('/delete-account')} variant="secondary" />
        <Button label="حریم خصوصی در وب" onPress={() => openPage('/privacy')} variant="ghost" />
        <Outcome message={webFailure} variant="danger" />
      </Card>
    </Screen>
  );
}

type DeletionChange = { kind: 'request'; password: string } | { kind: 'cancel' };

/**
 * The keys are the kinds of `DeletionChange`, because `outcome.input.kind` picks the text. A new
 * kind needs an entry here.
 */
const doneMessages = {
  cancel: 'درخواست حذف لغو شد و حساب باقی می‌ماند.',
  request: 'درخواست حذف ثبت شد. تا پایان مهلت لغو، امکان بازگرداندن آن وجود دارد.',
};

/**
 * Gives `useWrite` three parts for each change: `send` makes the request, `proof` looks for its
 * effect on the account, and `onDone` publishes the resulting status.
 */
function useDeletionChange() {
  const router = useRouter();
  const { logout } = useMobileAuth();
  const api = useApi(createAccountDeletionApi);
  const queryClient = useQueryClient();
  return useWrite<DeletionChange, AccountDeletionStatus>((change) => ({
    async send(_, caller) {
      try {
        // The `await` matters: without it a rejected request would leave the function without
        // passing through the `catch` below.
        return await (change.kind === 'cancel' ? api.cancelDeletion() : api.requestDeletion('DELETE', change.password));
      } catch (failure) {
        if (accountDeletionError(failure).requiresReauthentication) {
          // `logout` signs the phone out even if its request fails.
          await logout().catch(() => undefined);
          // If the route guard has already opened the sign-in page, opening it again would interrupt the user's typing.
          if (caller.isHere()) router.replace('/auth/sign-in');
        }
        // Thrown again even after the logout, so that the write counts as failed. Otherwise `send`
        // would resolve without a status.
        throw failure;
      }
    },
    // If the response was lost, the account's status shows whether the request has arrived.
    proof: async () => {
      // Only the status that the change aims at counts as proof. If a cancellation got no response
      // and the account still reads "pending", the result is null; if it reads "cancelled", that
      // status is returned.
      const status = await api.getStatus();
      return status.status === (change.kind === 'cancel' ? 'cancelled' : 'pending') ? status : null;
    },
    onDone: (status) => queryClient.setQueryData<AccountDeletionStatus>(queryKey, status),
  }));
}

type StatusCardProps = {
  /** Undefined if it could not be loaded. */
  status: AccountDeletionStatus | undefined;
  /** The message about the last write. */
  result: ReactNode;
  busy: boolean;
  /**
   * Receives the password as typed, which is an empty string for an account without one.
   */
  onRequest: (password: string) => void;
  onCancel: () => void;
};

/**
 * The finished and the pending state have cards of their own. The states "none" and "cancelled",
 * and a status that could not be loaded, end at the request form.
 */
function StatusCard({ status, result, busy, onRequest, onCancel }: StatusCardProps) {
  if (status?.status === 'completed') {
    return (
      <Card variant="raised">
        <CardTitle>این حساب قبلاً حذف شده است.</CardTitle>
      </Card>
    );
  }
  // This card takes the place of `RequestCard`, whose state is lost with it. The typed password is
  // thus gone after a successful request, and the word has to be typed again after a cancellation.
  if (status?.status === 'pending') {
    return (
      <Card style={styles.card} variant="raised">
        <CardTitle>حساب برای حذف زمان‌بندی شد</CardTitle>
        <Text style={textStyles.mutedText}>
          {`تا پیش از این زمان می‌توانی درخواست را لغو کنی: ${formatDeletionDate(status.grace_period_ends_at)}`}
        </Text>
        <Button label="لغو درخواست حذف" loading={busy} onPress={onCancel} variant="secondary" />
        {result}
      </Card>
    );
  }
  return (
    <RequestCard busy={busy} onRequest={onRequest} result={result} wasCancelled={status?.status === 'cancelled'} />
  );
}

type RequestCardProps = Pick<StatusCardProps, 'busy' | 'onRequest' | 'result'> & { wasCancelled: boolean };

/**
 * Holds both inputs itself, so they survive a failed request for as long as this card stays on the
 * screen. The button depends on the word alone; whether a password is needed is left to the
 * service.
 */
function RequestCard({ busy, onRequest, result, wasCancelled }: RequestCardProps) {
  const [confirmation, setConfirmation] = useState('');
  const [password, setPassword] = useState('');
  // The fields are locked during a write, so the text on the screen stays the text that was sent.
  // `as const` keeps "ltr" a literal type instead of a plain string.
  const field = { autoCorrect: false, editable: !busy, textDirection: 'ltr' } as const;
  return (
    <Card style={styles.card}>
      {wasCancelled && (
        <Notice
          message="درخواست حذف لغو شد. اگر هنوز می‌خواهی حسابت حذف شود، می‌توانی درخواست تازه‌ای ثبت کنی."
          variant="info"
        />
      )}
      <Text style={textStyles.mutedText}>
        حذف پس از پایان مهلت بازگشت که بعد از ثبت نمایش داده می‌شود، اجرا خواهد شد.
      </Text>
      <TextField
        {...field}
        autoCapitalize="characters"
        label="تأیید حذف"
        onChangeText={setConfirmation}
        placeholder="DELETE"
        value={confirmation}
      />
      <TextField
        {...field}
        secureTextEntry
        autoComplete="current-password"
        label="رمز عبور، اگر حساب رمزدار است"
        onChangeText={setPassword}
        value={password}
      />
      <Button
        disabled={!isExactDeletionConfirmation(confirmation)}
        label="ثبت درخواست حذف"
        loading={busy}
        onPress={() => onRequest(password)}
        variant="danger"
      />
      {result}
    </Card>
  );
}

const CardTitle = ({ children }: { children: string }) => (
  <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
    {children}
  </Text>
);

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  card: { gap: spacing[3] },
});
