import { useState } from 'react';
import { SwitchRow, TextField, TextLink } from '@/design';
import { Specimen, Specimens } from './Specimens';

export function Forms() {
  const [name, setName] = useState('نگار احمدی');
  const [email, setEmail] = useState('negar@example.com');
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
    </Specimens>
  );
}
