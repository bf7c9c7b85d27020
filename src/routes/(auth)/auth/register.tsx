export { RegisterScreen as default } from '@/session/signIn/account/RegisterScreen';
