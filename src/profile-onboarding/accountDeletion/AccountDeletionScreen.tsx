import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { Button, Card, Notice, ScreenHeader, TextField } from '@/design';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { openUrl } from '@/platform/urlOpener';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { useApi } from '@/session/useApi';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useQuery } from '@/shell/queries/useQuery';
import { useWayBack } from '@/shell/routing/useWayBack';
import {
  accountDeletionError,
  type AccountDeletionStatus,
  createAccountDeletionApi,
  formatDeletionDate,
  isExactDeletionConfirmation,
} from './accountDeletionApi';

const queryKey = ['account-deletion'];

/** Schedules the end of the account, and takes that back as long as the service lets it. */
export function AccountDeletionScreen() {
  const leave = useWayBack();
  const api = useApi(createAccountDeletionApi);
  const status = useQuery({ queryKey, queryFn: api.getStatus, gcTime: 0 });
  const [success, setSuccess] = useState<string | null>(null);
  const [webFailure, setWebFailure] = useState<string | null>(null);
  const change = useDeletionChange(setSuccess);
  useAndroidBackHandler('wizard', () => change.isPending);

  function openPage(path: string) {
    setWebFailure(null);
    openUrl(getMobileRuntimeConfig().frontendOrigin + path).catch(() =>
      setWebFailure('صفحهٔ وب باز نشد. بعداً دوباره تلاش کن.'),
    );
  }

  if (status.isFetching && !change.isPending && !status.data) {
    return (
      <Screen contentContainerStyle={styles.loading} contentWidth="reading">
        <ActivityIndicator accessibilityLabel="در حال بارگذاری" color={korvantaTokens.colors.aqua} />
        <Text style={textStyles.mutedText}>در حال دریافت وضعیت حذف حساب…</Text>
      </Screen>
    );
  }

  const failure = change.error ?? (status.isError ? status.error : null);
  const error = webFailure ?? (failure && accountDeletionError(failure).message);
  function retry() {
    change.reset();
    setWebFailure(null);
    void status.refetch();
  }
  return (
    <Screen keyboardFocusAware contentContainerStyle={styles.page} contentWidth="reading">
      <ScreenHeader
        action={<Button disabled={change.isPending} label="بازگشت" onPress={leave} variant="ghost" />}
        eyebrow="حساب / Account"
        subtitle="درخواست حذف حساب را از همین صفحه ثبت کن. این مسیر برای اعضای کروانتا، خارج از اپلیکیشن هم در دسترس است."
        title="حذف حساب کروانتا"
      />
      {error && <Notice actionLabel="تلاش دوباره" message={error} onAction={retry} variant="danger" />}
      {success && <Notice message={success} variant="success" />}
      <Card style={styles.card}>
        <CardTitle>قبل از ثبت درخواست</CardTitle>
        <Text style={textStyles.mutedText}>
          پروفایل، برنامه‌ها، عکس‌های خصوصی، داده‌های تغذیه و پرونده‌های شخصی حذف می‌شوند.
        </Text>
        <Text style={textStyles.mutedText}>اطلاعات حداقلی عملیاتی فقط مطابق ماتریس نگهداری مصوب باقی می‌ماند.</Text>
      </Card>
      <StatusCard
        busy={change.isPending}
        onCancel={() => change.isPending || change.mutate({ kind: 'cancel' })}
        onRequest={(password) => change.isPending || change.mutate({ kind: 'request', password })}
        status={status.data}
      />
      <Card style={styles.card}>
        <CardTitle>دسترسی خارج از برنامه</CardTitle>
        <Text style={textStyles.mutedText}>اگر به برنامه دسترسی نداری، همین فرایند از صفحهٔ وب هم در دسترس است.</Text>
        <Button label="صفحه حذف حساب در وب" onPress={() => openPage('/delete-account')} variant="secondary" />
        <Button label="حریم خصوصی در وب" onPress={() => openPage('/privacy')} variant="ghost" />
      </Card>
    </Screen>
  );
}

type DeletionChange = { kind: 'request'; password: string } | { kind: 'cancel' };

function useDeletionChange(onMessage: (message: string | null) => void) {
  const router = useRouter();
  const { logout } = useMobileAuth();
  const api = useApi(createAccountDeletionApi);
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: (change: DeletionChange) =>
      change.kind === 'cancel' ? api.cancelDeletion() : api.requestDeletion('DELETE', change.password),
    onMutate: () => onMessage(null),
    onSuccess: (status, { kind }) => {
      queryClient.setQueryData<AccountDeletionStatus>(queryKey, status);
      onMessage(
        kind === 'cancel'
          ? 'درخواست حذف لغو شد و حساب باقی می‌ماند.'
          : 'درخواست حذف ثبت شد. تا پایان مهلت لغو، امکان بازگرداندن آن وجود دارد.',
      );
    },
    onError: async (failure) => {
      if (!accountDeletionError(failure).requiresReauthentication) return;
      // The phone is signed out also when the service doesn't answer.
      await logout().catch(() => undefined);
      router.replace('/auth/sign-in');
    },
  });
}

type StatusCardProps = {
  status: AccountDeletionStatus | undefined;
  busy: boolean;
  onRequest: (password: string) => void;
  onCancel: () => void;
};

function StatusCard({ status, busy, onRequest, onCancel }: StatusCardProps) {
  if (status?.status === 'completed') {
    return (
      <Card variant="raised">
        <CardTitle>این حساب قبلاً حذف شده است.</CardTitle>
      </Card>
    );
  }
  if (status?.status === 'pending') {
    return (
      <Card style={styles.card} variant="raised">
        <CardTitle>حساب برای حذف زمان‌بندی شد</CardTitle>
        <Text style={textStyles.mutedText}>
          {`تا پیش از این زمان می‌توانی درخواست را لغو کنی: ${formatDeletionDate(status.grace_period_ends_at)}`}
        </Text>
        <Button label="لغو درخواست حذف" loading={busy} onPress={onCancel} variant="secondary" />
      </Card>
    );
  }
  return <RequestCard busy={busy} onRequest={onRequest} wasCancelled={status?.status === 'cancelled'} />;
}

type RequestCardProps = Pick<StatusCardProps, 'busy' | 'onRequest'> & { wasCancelled: boolean };

function RequestCard({ busy, onRequest, wasCancelled }: RequestCardProps) {
  const [confirmation, setConfirmation] = useState('');
  const [password, setPassword] = useState('');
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
        autoCapitalize="none"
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
  loading: { alignItems: 'center', flexGrow: 1, gap: spacing[3], justifyContent: 'center' },
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  card: { gap: spacing[3] },
});
