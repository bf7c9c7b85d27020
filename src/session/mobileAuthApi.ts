/*
 * Builds a set of functions that turn their arguments into POST requests on the given transport.
 * The sign-in functions share `signIn`, which adds the client metadata to the body and returns the
 * tokens. Registration, password reset and email verification carry no metadata, but send an
 * `Origin` header if a trusted origin is given. A failure of the transport rejects the returned
 * promise.
 */
import { type ClientMetadata } from './clientMetadata';
import { type TokenResponse } from './MobileAuthClient';
import { type NativeTransport } from './transport/nativeTransport';

export type PasswordCredentials = { email: string; password: string };

export type AppleCredential = {
  email: string | null;
  fullName: string | null;
  identityToken: string;
  nonce: string;
};

export type PhoneOtpReply = {
  /** How long to wait before another code may be requested. */
  retry_after_seconds: number;
};

/**
 * A function is called anew for each sign-in, so it can supply values that change. If it fails, no
 * request is sent.
 */
export type MetadataSource = ClientMetadata | (() => ClientMetadata | Promise<ClientMetadata>);

export type MobileAuthApi = ReturnType<typeof createMobileAuthApi>;

/** The account endpoints that need no session. */
export function createMobileAuthApi(
  transport: Pick<NativeTransport, 'request'>,
  metadata: MetadataSource,
  trustedOrigin?: string | null,
) {
  const post = (path: string, body: object) => transport.request({ path, method: 'POST', body });
  const postFromFrontend = (path: string, body: object) =>
    transport.request({ path, method: 'POST', body, headers: trustedOrigin ? { Origin: trustedOrigin } : {} });
  const signIn = async (method: string, credentials: object) => {
    const device = typeof metadata === 'function' ? await metadata() : metadata;
    // The credentials are spread last, so they win over metadata of the same name.
    return (await post(`/api/v1/auth/mobile/${method}`, { ...device, ...credentials })) as TokenResponse;
  };
  // Discards the reply: callers get undefined on success and a rejection on failure.
  const redeem = async (path: string, body: object) => void (await postFromFrontend(path, body));

  return {
    signInWithPassword: (credentials: PasswordCredentials) => signIn('password', credentials),
    signInWithGoogle: (credential: string) => signIn('google', { credential }),
    signInWithApple: ({ email, fullName, identityToken, nonce }: AppleCredential) =>
      signIn('apple', { email, full_name: fullName, identity_token: identityToken, nonce }),
    sendPhoneOtp: (phoneNumber: string) =>
      post('/api/v1/auth/mobile/phone/send-otp', { phone_number: phoneNumber }) as Promise<PhoneOtpReply>,
    // The method is part of the path here, which becomes `/api/v1/auth/mobile/phone/verify-otp`.
    verifyPhoneOtp: (phoneNumber: string, code: string) =>
      signIn('phone/verify-otp', { code, phone_number: phoneNumber }),
    register: (input: PasswordCredentials) => postFromFrontend('/api/v1/auth/register', input),
    forgotPassword: (email: string) => postFromFrontend('/api/v1/auth/forgot-password', { email }),
    resetPassword: (token: string, password: string) => redeem('/api/v1/auth/reset-password', { password, token }),
    verifyEmail: (token: string) => redeem('/api/v1/auth/email/verify', { token }),
  };
}
