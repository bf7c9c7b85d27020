import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Button, Card, Notice, Outcome, PersianDatePicker, SectionHeader, TextField } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { RTL_MARK, RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type LabRequest } from './clinicalRecords';
import { useLabUpload } from './useLabUpload';

export function LabUploadCard() {
  const upload = useLabUpload();
  const { details, changeDetails, answeredIds, isDisabled, isUploading } = upload;

  function toggle({ id }: LabRequest) {
    upload.answer(answeredIds.includes(id) ? answeredIds.filter((known) => known !== id) : [...answeredIds, id]);
  }

  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <SectionHeader small title="افزودن نتیجه آزمایش" />
        <Text style={textStyles.mutedText}>
          {RTL_MARK}PDF یا تصویر JPG/PNG با حجم و محتوای معتبر انتخاب کن. فایل فقط در پرونده خصوصی خودت ذخیره می‌شود.
        </Text>
      </View>
      <PersianDatePicker
        allowClear
        label="تاریخ آزمایش"
        onChange={(testDate) => changeDetails({ testDate })}
        value={details.testDate}
      />
      <TextField
        label="نام آزمایشگاه"
        onChangeText={(laboratoryName) => changeDetails({ laboratoryName })}
        value={details.laboratoryName}
      />
      <TextField
        accessibilityLabel="دسته‌بندی آزمایش"
        label="دسته‌بندی"
        onChangeText={(category) => changeDetails({ category })}
        value={details.category}
      />
      <TextField
        accessibilityLabel="یادداشت آزمایش"
        label="یادداشت"
        multiline
        numberOfLines={3}
        onChangeText={(userNote) => changeDetails({ userNote })}
        value={details.userNote}
      />
      {upload.pending.length > 0 && (
        <View style={styles.requests}>
          <Text style={textStyles.text}>این فایل به کدام درخواست‌های پزشک پاسخ می‌دهد؟</Text>
          {upload.pending.map((request) => (
            <RequestChoice
              key={request.id}
              disabled={isDisabled}
              isChosen={answeredIds.includes(request.id)}
              onPress={() => toggle(request)}
              request={request}
            />
          ))}
        </View>
      )}
      <View style={styles.buttons}>
        <Button
          disabled={isDisabled && !isUploading}
          label="انتخاب PDF"
          loading={isUploading}
          onPress={upload.chooseDocument}
          style={styles.button}
        />
        <Button
          disabled={isDisabled}
          label="انتخاب تصویر"
          onPress={upload.chooseImage}
          style={styles.button}
          variant="secondary"
        />
      </View>
      {upload.selectedName && <Text style={textStyles.mutedText}>فایل انتخاب‌شده: {upload.selectedName}</Text>}
      <Outcome actionLabel="تلاش دوباره" compact {...upload.failure} onAction={upload.tryAgain} variant="danger" />
      <Outcome compact message={upload.success} variant="success" />
      {upload.isOffline && !isUploading && (
        <Notice compact message="برای بارگذاری پرونده آزمایش به اینترنت وصل شو." variant="offline" />
      )}
    </Card>
  );
}

type RequestChoiceProps = { request: LabRequest; isChosen: boolean; disabled: boolean; onPress: () => void };

function RequestChoice({ request, isChosen, disabled, onPress }: RequestChoiceProps) {
  const tests = request.requested_tests.join('، ');
  return (
    <Pressable
      accessibilityLabel={tests}
      accessibilityRole="checkbox"
      {...announcedState({ checked: isChosen, disabled })}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.request, isChosen && styles.chosen, (pressed || disabled) && styles.dimmed]}
    >
      <View style={styles.requestLine}>
        <Text style={[textStyles.text, styles.tests]}>{withDirectionMark(tests)}</Text>
        <Text style={[textStyles.label, isChosen && styles.chosenWord]}>{isChosen ? 'انتخاب‌شده' : 'انتخاب'}</Text>
      </View>
      {request.user_visible_reason ? (
        <Text style={textStyles.label}>{withDirectionMark(request.user_visible_reason)}</Text>
      ) : null}
    </Pressable>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  head: { gap: spacing[1] },
  requests: { gap: spacing[2] },
  request: {
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    padding: spacing[3],
  },
  chosen: { backgroundColor: colors.teal, borderColor: colors.aqua },
  dimmed: { opacity: 0.7 },
  requestLine: { ...RTL_ROW, alignItems: 'center', gap: spacing[3], justifyContent: 'space-between' },
  tests: { flexShrink: 1 },
  chosenWord: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  button: { flexGrow: 1 },
});
