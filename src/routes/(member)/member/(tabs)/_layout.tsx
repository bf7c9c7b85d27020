export { MemberTabs as default } from '@/shell/member/MemberTabs';
