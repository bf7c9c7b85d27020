export { MemberTabsLayout as default } from '@/shell/member/MemberTabsLayout';
