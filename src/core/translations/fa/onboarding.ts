/**
 * Supplies the Persian onboarding texts; the age limit uses Persian digits because a test refuses
 * Latin ones.
 */
export const onboarding = {
  fields: { height: 'قد (سانتی‌متر)', weight: 'وزن فعلی (کیلوگرم)' },
  validation: {
    birthDateInvalid: 'تاریخ تولد معتبر نیست.',
    birthDateUnder18: 'برای استفاده از کروانتا باید حداقل ۱۸ سال داشته باشی.',
    birthDateOutOfRange: 'تاریخ تولد واردشده خارج از بازه پشتیبانی کروانتا است.',
  },
};
