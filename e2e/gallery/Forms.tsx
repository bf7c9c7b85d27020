import { useState } from 'react';
import { TextField } from '@/design';
import { Specimen, Specimens } from './Specimens';

export function Forms() {
  const [name, setName] = useState('نگار احمدی');
  const [email, setEmail] = useState('negar@example.com');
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
        <TextField label="رمز عبور" secureTextEntry defaultValue="12345678" />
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
