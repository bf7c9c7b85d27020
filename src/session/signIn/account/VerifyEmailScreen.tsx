import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { Button, Notice } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { authCopy, perhapsRedeemedCopy } from '../authCopy';
import { authErrorMessage } from '../authErrorMessage';
import { AuthScaffold } from '../form/AuthScaffold';
import { useLinkToken } from '../useLinkToken';

const copy = authCopy.emailVerification;

type Verification =
  | { step: 'checking'; isAgain: boolean }
  | { step: 'redeemed' }
  | { step: 'perhaps redeemed' }
  | { step: 'invalid' }
  | { step: 'failed'; message: string };

export function VerifyEmailScreen({ token }: { token: string }) {
  const router = useRouter();
  const { verification, checkAgain } = useEmailVerification(token);
  const isChecking = verification.step === 'checking';
  return (
    <AuthScaffold eyebrow={copy.eyebrow} subtitle={copy.subtitle} title={copy.title}>
      <VerificationNotice verification={verification} />
      {/* Stays during a retry. Otherwise the button below would move up, and a double tap would press both. */}
      {(verification.step === 'failed' || (isChecking && verification.isAgain)) && (
        <Button label="دوباره تلاش کن" loading={isChecking} onPress={checkAgain} variant="secondary" />
      )}
      <Button label={copy.backToLogin} onPress={() => router.replace('/auth/sign-in')} />
    </AuthScaffold>
  );
}

function VerificationNotice({ verification }: { verification: Verification }) {
  switch (verification.step) {
    case 'checking':
      return <Notice message={copy.checking} variant="info" />;
    case 'redeemed':
      return <Notice message={copy.success} variant="success" />;
    case 'perhaps redeemed':
      return <Notice message={perhapsRedeemedCopy.email} variant="warning" />;
    case 'invalid':
      return <Notice message={copy.invalidToken} variant="danger" />;
    case 'failed':
      return <Notice message={verification.message} variant="danger" />;
  }
}

function useEmailVerification(token: string) {
  const { verifyEmail } = useMobileAuth();
  const redeem = useLinkToken();
  const [verification, setVerification] = useState<Verification>(
    token ? { step: 'checking', isAgain: false } : { step: 'invalid' },
  );
  const isChecking = verification.step === 'checking';

  useEffect(() => {
    if (!isChecking) return;
    let isCurrent = true;
    const show = (outcome: Verification) => {
      if (isCurrent) setVerification(outcome);
    };
    redeem(`/auth/verify-email?token=${token}`, () => verifyEmail(token)).then(
      (step) => show({ step }),
      (error: unknown) => show(failedVerification(error)),
    );
    return () => {
      isCurrent = false;
    };
  }, [token, isChecking, redeem, verifyEmail]);

  return { verification, checkAgain: () => setVerification({ step: 'checking', isAgain: true }) };
}

/** Only a rejection by the service makes a link invalid; after any other failure a retry may succeed. */
function failedVerification(error: unknown): Verification {
  const isRefused = error instanceof ApiError && error.status < 500 && !error.retryable;
  return isRefused ? { step: 'invalid' } : { step: 'failed', message: authErrorMessage(error) };
}
