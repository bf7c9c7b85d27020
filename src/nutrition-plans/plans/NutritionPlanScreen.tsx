import { TitledPage } from '@/shell/TitledPage';
import { NutritionPlanSection } from './NutritionPlanSection';

/** The plan section as a page of its own. */
export const NutritionPlanScreen = () => (
  <TitledPage
    eyebrow="تغذیه"
    supportingText="نسخه فعال، تاریخچه و تغییرهای مجاز برنامه غذایی را اینجا مدیریت کن."
    title="برنامه غذایی"
  >
    <NutritionPlanSection />
  </TitledPage>
);
