/*
 * Shows the message that follows a write in three settings: beside its button, in place of its
 * button, and below a field while the user types. In each one a state value decides whether
 * Outcome gets a message or false.
 */
import { useState } from 'react';
import { Button, Outcome, TextField } from '@/design';
import { Specimen, Specimens } from './Specimens';

export function Outcomes() {
  // Passed as the attempt, because a second failure has the same text and only this number tells
  // them apart.
  const [tries, setTries] = useState(0);
  const [isSent, setIsSent] = useState(false);
  const [note, setNote] = useState('');
  return (
    <Specimens title="نتیجه یک کار">
      <Specimen name="کنار دکمه، بار دوم با همان متن">
        <Button label="ثبت وزن امروز" onPress={() => setTries(tries + 1)} />
        <Outcome compact attempt={tries} message={tries > 0 && 'وزن ثبت نشد. دوباره تلاش کن.'} variant="danger" />
      </Specimen>
      <Specimen name="به‌جای دکمه">
        {!isSent && <Button label="فرستادن برای مربی" onPress={() => setIsSent(true)} />}
        <Outcome message={isSent && 'برای مربی فرستاده شد.'} variant="success" />
      </Specimen>
      <Specimen name="هنگام نوشتن">
        <TextField label="یادداشت روز" onChangeText={setNote} value={note} />
        <Outcome compact message={note !== '' && 'یادداشت ذخیره نشد.'} variant="danger" />
      </Specimen>
    </Specimens>
  );
}
