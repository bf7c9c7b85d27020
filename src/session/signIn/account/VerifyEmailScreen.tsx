import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { Button, Notice } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { authCopy } from '../authCopy';
import { authErrorMessage } from '../authErrorMessage';
import { AuthScaffold } from '../form/AuthScaffold';

const copy = authCopy.emailVerification;

type Verification =
  { step: 'checking' } | { step: 'success' } | { step: 'invalid' } | { step: 'failed'; message: string };

export function VerifyEmailScreen({ token }: { token: string }) {
  const router = useRouter();
  const { verification, checkAgain } = useEmailVerification(token);
  return (
    <AuthScaffold eyebrow={copy.eyebrow} subtitle={copy.subtitle} title={copy.title}>
      <VerificationNotice checkAgain={checkAgain} verification={verification} />
      <Button label={copy.backToLogin} onPress={() => router.replace('/auth/sign-in')} />
    </AuthScaffold>
  );
}

function VerificationNotice({ verification, checkAgain }: { verification: Verification; checkAgain: () => void }) {
  switch (verification.step) {
    case 'checking':
      return <Notice message={copy.checking} variant="info" />;
    case 'success':
      return <Notice message={copy.success} variant="success" />;
    case 'invalid':
      return <Notice message={copy.invalidToken} variant="danger" />;
    case 'failed':
      return (
        <Notice actionLabel="دوباره تلاش کن" message={verification.message} onAction={checkAgain} variant="danger" />
      );
  }
}

function useEmailVerification(token: string) {
  const { verifyEmail } = useMobileAuth();
  const [verification, setVerification] = useState<Verification>({ step: token ? 'checking' : 'invalid' });
  const isChecking = verification.step === 'checking';

  useEffect(() => {
    if (!isChecking) return;
    let isCurrent = true;
    const show = (outcome: Verification) => {
      if (isCurrent) setVerification(outcome);
    };
    verifyEmail(token).then(
      () => show({ step: 'success' }),
      (error: unknown) => show(failedVerification(error)),
    );
    return () => {
      isCurrent = false;
    };
  }, [token, isChecking, verifyEmail]);

  return { verification, checkAgain: () => setVerification({ step: 'checking' }) };
}

/** Only the service can say that a link is dead; whatever else went wrong may go well next time. */
function failedVerification(error: unknown): Verification {
  const isRefused = error instanceof ApiError && error.status < 500 && !error.retryable;
  return isRefused ? { step: 'invalid' } : { step: 'failed', message: authErrorMessage(error) };
}
