/*
 * Opens a form sheet, a sheet with a long list, and a confirmation dialog from buttons on the
 * page. One state value names the open window, and every window closes through the same function
 * that sets it to null. Choosing a food stores its ID, which is then shown on the page. The dialog
 * keeps its own progress and error state and calls back to its parent only to close.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Button, Dialog, Sheet, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { BodyText } from './BodyText';
import { HeldValue } from './HeldValue';
import { Line, Specimen, Specimens } from './Specimens';

/**
 * IDs count from 0 and names from 1, so the last of the 600 rows is named 600 and has the ID 599.
 */
const foods = Array.from({ length: 600 }, (_, index) => ({ id: String(index), name: `غذای شماره ${index + 1}` }));

export function Windows() {
  // A single value rather than three booleans, so two windows can't be open at once.
  const [open, setOpen] = useState<'sheet' | 'list' | 'dialog' | null>(null);
  const [food, setFood] = useState('');
  const close = () => setOpen(null);
  return (
    <Specimens title="برگه و پنجره">
      <Specimen name="برگه">
        <Line>
          <Button variant="secondary" label="باز کردن برگه" onPress={() => setOpen('sheet')} />
          <Button variant="secondary" label="باز کردن فهرست بلند" onPress={() => setOpen('list')} />
        </Line>
        <HeldValue>{food}</HeldValue>
        <Sheet visible={open === 'sheet'} title="ثبت وزن" onClose={close}>
          <BodyText>صبح و پیش از صبحانه وزن کن تا روند درست بماند.</BodyText>
          <TextField label="وزن (کیلوگرم)" keyboardType="decimal-pad" />
          <Button label="ثبت" onPress={close} />
        </Sheet>
        <Sheet
          visible={open === 'list'}
          title="انتخاب غذا"
          onClose={close}
          list={{
            data: foods,
            // Stores the ID, not the name, so the page shows which item was really picked.
            renderItem: ({ item }) => (
              <Pressable
                accessibilityRole="button"
                onPress={() => {
                  setFood(item.id);
                  close();
                }}
                style={styles.row}
              >
                <BodyText>{item.name}</BodyText>
              </Pressable>
            ),
          }}
          footer={<Button variant="ghost" label="انصراف" onPress={close} />}
        >
          <BodyText>یکی از غذاهای هم‌ارز را انتخاب کن.</BodyText>
        </Sheet>
      </Specimen>
      <Specimen name="پنجره‌ای که بار اول ناموفق می‌شود">
        <Line>
          <Button variant="secondary" label="باز کردن پنجره" onPress={() => setOpen('dialog')} />
        </Line>
        <DeletionDialog visible={open === 'dialog'} onClose={close} />
      </Specimen>
    </Specimens>
  );
}

/** Simulates a slow service whose first response is an error. */
function DeletionDialog({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const [isDeleting, setIsDeleting] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  // A ref, since a change to it needs no render. It outlives closing, because the parent keeps
  // this component mounted and only switches visible; after one failure, later confirmations
  // succeed.
  const hasFailedOnce = useRef(false);

  const confirm = () => {
    // Clears the earlier error first, so that it isn't shown while the retry runs.
    setFailure(null);
    setIsDeleting(true);
    // After 800 ms the busy state ends either way. The first time, the flag is still false, so the
    // error is set and the dialog stays open; the next time, it closes.
    setTimeout(() => {
      setIsDeleting(false);
      if (hasFailedOnce.current) onClose();
      else setFailure('جلسه حذف نشد. دوباره تلاش کن.');
      // Set only after the check above, or the first attempt would already count as a retry.
      hasFailedOnce.current = true;
    }, 800);
  };

  return (
    <Dialog
      busy={isDeleting}
      confirmLabel="حذف دائمی"
      destructive
      error={failure}
      message="عکس‌های ذخیره‌شده و این جلسه برای همیشه حذف می‌شوند."
      onClose={onClose}
      onConfirm={confirm}
      title="تحلیل ثبت‌شده حذف شود؟"
      visible={visible}
    />
  );
}

const { colors, layout, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  row: {
    borderTopColor: colors.line,
    borderTopWidth: 1,
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    paddingVertical: spacing[2],
  },
});
