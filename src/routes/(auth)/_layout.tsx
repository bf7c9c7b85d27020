export { AuthLayout as default } from '@/shell/routing/AuthLayout';
