export { ForgotPasswordScreen as default } from '@/session/signIn/recovery/ForgotPasswordScreen';
