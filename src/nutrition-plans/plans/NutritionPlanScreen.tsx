import { TitledPage } from '@/shell/TitledPage';
import { NutritionPlanSection } from './NutritionPlanSection';

/** The nutrition plan as a separate page. The nutrition tab contains the same section. */
export const NutritionPlanScreen = () => (
  <TitledPage
    eyebrow="تغذیه"
    supportingText="نسخه فعال، تاریخچه و تغییرهای مجاز برنامه غذایی را اینجا مدیریت کن."
    title="برنامه غذایی"
  >
    <NutritionPlanSection />
  </TitledPage>
);
