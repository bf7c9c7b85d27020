/*
 * Shows a form whose fields are all controlled by a draft held in the desk, so no typed text lives
 * in this component. The draft is either that of the order being changed or that of a new order,
 * and each keystroke goes back through `changeTyped` to the same one. The catalogue item is picked
 * in a sheet, whose open state is the only local state here. Saving and cancelling are left to the
 * desk, and the outcome is read back from its notice.
 */
import { type Ref, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { Button, Card, EmptyState, SectionHeader, Sheet, TextField } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';
import { type SupplementCatalogueItem } from '@/nutrition-tracking/clinical/clinicalRecords';
import { QueryState } from '@/shell/queries/QueryState';
import { DeskOutcome } from '../desk/DeskOutcome';
import { useTyped } from '../desk/typedWork';
import { SUPPLEMENT_FORM } from './clinicalWrites';
import { type SupplementOrderDraft } from './supplementDraft';
import { type PhysicianDesk } from './usePhysicianDesk';

/**
 * `firstField` is put on the dose amount input, so the parent can move the focus into the form.
 */
type SupplementOrderFormProps = { desk: PhysicianDesk; firstField: Ref<TextInput> };

/** Prescribes a supplement, or edits an order. */
export function SupplementOrderForm({ desk, firstField }: SupplementOrderFormProps) {
  // One `isBusy` disables the fields and the form's buttons together, while
  // `isWorking(SUPPLEMENT_FORM)` puts the loading state on the save button only.
  const { supplementCatalogue, isBusy, isWorking, notice, changeTyped } = desk;
  const { supplement, changedOrder } = useTyped(desk, (work) => work);
  const [isChoosing, setIsChoosing] = useState(false);
  const isEdit = changedOrder !== null;
  // An order being changed takes precedence, and the draft of the new order stays untouched behind
  // it until `changedOrder` is null again.
  const draft = changedOrder?.supplement ?? supplement;
  const chosen = supplementCatalogue.data?.find(({ id }) => id === draft.supplementId);
  // The name falls back to a fixed text when the chosen id is not in the catalogue, for example
  // while that is still loading. An empty `name_fa` gives way to `name_en`, which is why this uses
  // `||`.
  const chosenName = chosen ? chosen.name_fa || chosen.name_en : 'مکمل انتخاب‌شده';

  // Builds the handler for one field. It decides from `latest`, not from the rendered draft, which
  // of the two drafts to change, so earlier changes are not overwritten by an old copy. The text
  // is stored as typed, without parsing numbers.
  const change = (field: keyof SupplementOrderDraft) => (text: string) =>
    changeTyped((latest) =>
      latest.changedOrder
        ? { changedOrder: { ...latest.changedOrder, supplement: { ...latest.changedOrder.supplement, [field]: text } } }
        : { supplement: { ...latest.supplement, [field]: text } },
    );
  // Ties an input to its draft field by name. It is spread first in each input, so props written
  // after it would win.
  const field = (name: keyof SupplementOrderDraft) => ({
    editable: !isBusy,
    onChangeText: change(name),
    value: draft[name],
  });

  return (
    <Card style={styles.card}>
      <SectionHeader small title={isEdit ? 'ویرایش دستور مکمل' : 'ثبت دستور مکمل'} />
      <Button
        disabled={isBusy}
        label={draft.supplementId ? chosenName : 'انتخاب مکمل'}
        onPress={() => setIsChoosing(true)}
        variant="secondary"
      />
      <View style={styles.pair}>
        <View style={styles.half}>
          <TextField {...field('doseAmount')} keyboardType="decimal-pad" label="مقدار دوز" ref={firstField} />
        </View>
        <View style={styles.half}>
          <TextField {...field('doseUnit')} label="واحد دوز" />
        </View>
      </View>
      <View style={styles.pair}>
        <View style={styles.half}>
          <TextField {...field('dailyUnits')} keyboardType="decimal-pad" label="تعداد واحد روزانه" />
        </View>
        <View style={styles.half}>
          <TextField {...field('frequency')} label="دفعات مصرف" />
        </View>
      </View>
      <TextField {...field('durationDays')} keyboardType="number-pad" label="مدت به روز" />
      <TextField
        {...field('instructions')}
        multiline
        hint="دستور دقیق مصرف برای کاربر ثبت می‌شود."
        label="دستور مصرف"
        numberOfLines={3}
      />
      <TextField
        {...field('rationale')}
        multiline
        hint="دلیل بالینی قابل مشاهده در پرونده."
        label="دلیل بالینی"
        numberOfLines={3}
      />
      <Button
        disabled={isBusy}
        label={isEdit ? 'ذخیره ویرایش' : 'ثبت دستور مکمل'}
        loading={isWorking(SUPPLEMENT_FORM)}
        onPress={desk.saveSupplementOrder}
      />
      {isEdit && (
        <Button disabled={isBusy} label="انصراف از ویرایش" onPress={desk.cancelSupplementEdit} variant="ghost" />
      )}
      <DeskOutcome notice={notice} noticeId={SUPPLEMENT_FORM} />
      <SupplementCataloguePicker
        catalogue={supplementCatalogue}
        onClose={() => setIsChoosing(false)}
        onSelect={(id) => {
          // The chosen id takes the same route as typed text, so it lands in the changed order
          // while one is being edited.
          change('supplementId')(id);
          setIsChoosing(false);
        }}
        visible={isChoosing}
      />
    </Card>
  );
}

type SupplementCataloguePickerProps = {
  catalogue: PhysicianDesk['supplementCatalogue'];
  visible: boolean;
  onClose: () => void;
  onSelect: (supplementId: string) => void;
};

/**
 * Lists the catalogue once there is data, even if it is an empty array, which shows the empty
 * state. Before that `list` is undefined, and the `QueryState` child is there for the loading and
 * offline states.
 */
function SupplementCataloguePicker({ catalogue, visible, onClose, onSelect }: SupplementCataloguePickerProps) {
  return (
    <Sheet<SupplementCatalogueItem>
      list={
        catalogue.data && {
          data: catalogue.data,
          keyExtractor: ({ id }) => id,
          ListEmptyComponent: <EmptyState title="مکمل تأییدشده‌ای در کاتالوگ نیست" />,
          renderItem: ({ item: { id, name_fa, name_en } }) => (
            <Button label={name_fa || name_en} onPress={() => onSelect(id)} style={styles.choice} variant="secondary" />
          ),
        }
      }
      onClose={onClose}
      title="انتخاب مکمل"
      visible={visible}
    >
      <QueryState
        audience="physician"
        offlineMessage="کاتالوگ مکمل در حالت آفلاین در دسترس نیست."
        placeholder={160}
        query={catalogue}
      />
    </Sheet>
  );
}

const { spacing } = korvantaTokens;

/**
 * Two halves stand side by side only where twice 120 plus the gap fits. Otherwise the pair wraps,
 * and each half grows to the full width.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  pair: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[3] },
  half: { flexBasis: 120, flexGrow: 1 },
  choice: { marginBottom: spacing[2] },
});
