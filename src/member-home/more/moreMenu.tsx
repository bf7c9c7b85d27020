/*
 * Turns a routing snapshot into the sections of a grouped list. Every possible row is first
 * written down with its target and, where access varies, a flag that says whether to show it. The
 * last step drops the hidden rows, turns each target into a press handler and removes sections
 * left empty. Paths go through the `open` callback, so this code doesn't touch the router itself,
 * while the privacy policy opens as an outside URL.
 */
import { type Href } from 'expo-router';
import { AppIcon } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { type GroupedListSection } from '@/design/components/GroupedList';
import { korvantaTokens } from '@/design/tokens';
import { openUrl } from '@/platform/urlOpener';
import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { decideMobileRoute, type MobileRouteSnapshot, type ProductCapability } from '@/shell/routing/routeDecision';
import { specialistRoleNames, specialistRoles } from '@/shell/routing/specialistRoles';

/**
 * A row before filtering. It keeps the target and the visibility flag as data, and neither is
 * passed on to the list.
 */
type Row = {
  icon: AppIconName;
  label: string;
  subtitle: string;
  /**
   * A path is handed to `open` on press. A function becomes the press handler as it is, for
   * targets that aren't pages of the app.
   */
  to: Href | (() => void);
  /**
   * Leaving it out means shown, so a row that depends on access must set it, or everyone will see
   * it.
   */
  isShown?: boolean;
};

/** Lists only what the user may open, by the same rules as the route guards. */
export function moreMenu(snapshot: MobileRouteSnapshot, open: (path: Href) => void): GroupedListSection[] {
  // Asks the routing decision for the member area with this capability. Any status other than
  // `allow` hides the row, so a link can't lead to a page that the same decision would refuse.
  const offers = (capability: ProductCapability) =>
    decideMobileRoute('member', snapshot, capability).status === 'allow';
  // Worked out once, because three rows depend on it.
  const offersNutrition = offers('nutrition');

  // The order here is the order on screen. The product rows sit between the support and account
  // sections, and the screen's test finds them by that position. The specialist rows come from
  // `specialistRoleNames`, so a role added there gets its row without a change here, shown once
  // its access is `granted`.
  const sections: { title: string; rows: Row[] }[] = [
    {
      title: 'پشتیبانی و ارتباط با ما',
      rows: [
        { icon: 'shield', label: 'مرکز راهنما', subtitle: 'راهنما و راه‌های تماس', to: '/member/support' },
        {
          icon: 'profile',
          label: 'تیکت‌های من',
          subtitle: 'پیگیری درخواست و پاسخ پشتیبانی',
          to: '/member/support-tickets',
        },
        { icon: 'profile', label: 'ارسال درخواست', subtitle: 'کمک از تیم کروانتا', to: '/member/support-new' },
      ],
    },
    {
      title: 'محصول',
      rows: [
        {
          icon: 'training',
          label: 'کتابخانه حرکات',
          subtitle: 'حرکت‌ها، نحوه اجرا و نکات ایمنی',
          to: '/member/exercises',
          isShown: offers('training'),
        },
        {
          icon: 'bodyAnalysis',
          label: 'تحلیل بدن',
          subtitle: 'جلسه‌ها و تحلیل‌های ثبت‌شده',
          to: '/member/body-analysis-history',
        },
        {
          icon: 'foodLog',
          label: 'کاتالوگ مواد غذایی',
          subtitle: 'مرجع سریع ارزش غذایی',
          to: '/member/food-catalogue',
          isShown: offersNutrition,
        },
        {
          icon: 'calendar',
          label: 'کاتالوگ وعده‌های غذایی',
          subtitle: 'وعده‌ها و ترکیبات غذایی',
          to: '/member/meal-catalogue',
          isShown: offersNutrition,
        },
        {
          icon: 'target',
          label: 'ثبت تغذیه',
          subtitle: 'پیگیری ساده وضعیت روز',
          to: '/member/nutrition-tracking',
          isShown: offersNutrition,
        },
      ],
    },
    {
      title: 'حساب و حریم خصوصی',
      rows: [
        { icon: 'profile', label: 'اطلاعات پروفایل', subtitle: 'مشخصات و تنظیمات برنامه', to: '/member/profile' },
        { icon: 'profile', label: 'حذف حساب', subtitle: 'مدیریت درخواست حذف حساب', to: '/account-deletion' },
        { icon: 'shield', label: 'سیاست حریم خصوصی', subtitle: 'نحوه استفاده و کنترل داده‌ها', to: openPrivacyPolicy },
      ],
    },
    {
      title: 'فضاهای تخصصی',
      rows: specialistRoleNames.map((role) => ({
        icon: 'profile',
        label: specialistRoles[role].title,
        subtitle: specialistRoles[role].subtitle,
        to: specialistRoles[role].desk,
        isShown: snapshot.specialistAccess[role] === 'granted',
      })),
    },
  ];

  // Rows are filtered before sections, because a section can only be judged empty once its hidden
  // rows are gone. For a member with training but not nutrition, the product section keeps two of
  // its five rows. With no specialist access granted, the last section has no rows and disappears
  // together with its title.
  return sections
    .map(({ title, rows }) => ({
      title,
      items: rows
        .filter(({ isShown = true }) => isShown)
        .map(({ icon, label, subtitle, to }) => ({
          icon,
          label,
          subtitle,
          trailing: <AppIcon color={korvantaTokens.colors.muted} name="arrowLeft" />,
          onPress: typeof to === 'function' ? to : () => open(to),
        })),
    }))
    .filter(({ items }) => items.length > 0);
}

/**
 * A rejected open is swallowed, so the press has no visible effect in that case. Without the
 * `catch` it would become an unhandled rejection, since the press handler doesn't wait for the
 * result. The address is built at press time, not when the menu is made.
 */
function openPrivacyPolicy() {
  openUrl(`${getMobileRuntimeConfig().frontendOrigin}/privacy`).catch(() => undefined);
}
