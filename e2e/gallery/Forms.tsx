/*
 * Shows text fields, switches, links and a form that refuses to be saved, for both Persian and
 * Latin input. Fields with a state hook are controlled and take their text back from it, while
 * those with a defaultValue or no value keep their own text. The refused form is a separate
 * component, so its error state and its ref stay apart from the other samples.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, SwitchRow, TextField, TextLink } from '@/design';
import { useShowFirstInvalidField } from '@/design/components/invalidFields';
import { korvantaTokens } from '@/design/tokens';
import { HeldValue } from './HeldValue';
import { Specimen, Specimens } from './Specimens';

export function Forms() {
  const [name, setName] = useState('نگار احمدی');
  const [email, setEmail] = useState('negar@example.com');
  // Counts presses of the link below and is printed as a held value, so a press that worked is
  // visible as a change from 0 to 1.
  const [visits, setVisits] = useState(0);
  const [isReminded, setIsReminded] = useState(true);
  return (
    <Specimens title="فرم‌ها">
      <Specimen name="نوشته فارسی">
        <TextField label="نام و نام خانوادگی" required value={name} onChangeText={setName} />
        <TextField
          label="توضیح برای مربی"
          hint="هر چه لازم است بداند."
          placeholder="مثلاً زانودرد قدیمی"
          multiline
          numberOfLines={4}
        />
      </Specimen>
      <Specimen name="نوشته لاتین">
        <TextField label="ایمیل" keyboardType="email-address" value={email} onChangeText={setEmail} />
        <TextField
          label="رمز عبور"
          labelEnd={<TextLink label="فراموشی رمز؟" small />}
          secureTextEntry
          defaultValue="12345678"
        />
      </Specimen>
      <Specimen name="روشن و خاموش">
        <SwitchRow label="یادآوری روزهای تمرین" value={isReminded} onValueChange={setIsReminded} />
        <TextLink accessibilityRole="link" label="همه حرکت‌ها" onPress={() => setVisits(visits + 1)} />
        <HeldValue>{`همه حرکت‌ها: ${visits}`}</HeldValue>
        <SwitchRow
          label="بازگشت پس از هفت روز وقفه؛ حداکثر هفته‌ای یک‌بار"
          value={false}
          onValueChange={() => {}}
          disabled
        />
      </Specimen>
      <Specimen name="خطا و غیرفعال">
        <TextField
          label="وزن (کیلوگرم)"
          keyboardType="decimal-pad"
          defaultValue="700"
          error="وزن باید کمتر از ۳۰۰ باشد."
        />
        <TextField label="شماره موبایل" keyboardType="phone-pad" defaultValue="09121234567" editable={false} />
      </Specimen>
      <Specimen name="فرمی که پذیرفته نمی‌شود">
        <RefusedForm />
      </Specimen>
    </Specimens>
  );
}

/**
 * Refuses every save, whatever was typed, to show how a form leads the user to its first error.
 * Age stays valid, so the first invalid field is the second one, not simply the top of the form.
 */
function RefusedForm() {
  const [isRefused, setIsRefused] = useState(false);
  // Marks the container that the hook receives, so it must stay on the view that wraps the fields.
  const form = useRef<View>(null);
  const showFirstInvalidField = useShowFirstInvalidField(form);
  // Both measurement fields share this one message; null means no error before the first press.
  const error = isRefused ? 'عدد بنویس.' : null;
  return (
    <View ref={form} style={styles.form}>
      <TextField label="سن" />
      <TextField error={error} label="دور کمر" />
      <TextField error={error} label="دور بازو" />
      <Button
        label="ذخیره اندازه‌ها"
        onPress={() => {
          setIsRefused(true);
          // Called in the same press that sets the errors, when the fields of a first refusal have
          // not yet been rendered with them.
          showFirstInvalidField();
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: korvantaTokens.spacing[4] } });
