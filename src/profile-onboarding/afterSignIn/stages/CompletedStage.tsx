/*
 * Shows the closing page of the wizard; it keeps no state, so the parent does the work behind
 * `onContinue` and reports it through `busy`.
 */
import { Button, Notice } from '@/design';
import { StageFrame } from '../../questions/StageFrame';

export function CompletedStage({ busy, onContinue }: { busy: boolean; onContinue: () => void }) {
  return (
    <StageFrame
      description="پروفایل تو آماده است. از خانه می‌توانی برنامه و پیشرفتت را دنبال کنی."
      eyebrow="شروع شد"
      title="مسیر شخصی تو آماده است"
    >
      <Notice message="پروفایل با موفقیت ثبت شد." variant="success" />
      <Button label="ورود به خانه" loading={busy} onPress={onContinue} />
    </StageFrame>
  );
}
