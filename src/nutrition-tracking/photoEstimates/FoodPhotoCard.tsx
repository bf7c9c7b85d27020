import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import {
  AppIcon,
  Badge,
  Button,
  Card,
  CardFoot,
  DisclosureCard,
  Facts,
  Figure,
  Media,
  Notice,
  SectionHeader,
} from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { radioKeys } from '@/design/accessibility/radioKeys';
import { type AppIconName } from '@/design/components/AppIcon';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood } from '@/profile-onboarding/catalogue/catalogueRecords';
import { wholeFigure } from '../foodLog/trackingLabels';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { formatPhotoHistoryDate, isPhotoEstimateResult, photoEstimatePresentation } from './photoEstimatePresentation';
import { PhotoItemCard } from './PhotoItemCard';
import { type FoodPhotos } from './useFoodPhotos';

const CONSENT = 'با پردازش عکس توسط سرویس ثالث موافقم';

type FoodPhotoCardProps = { photos: FoodPhotos; catalogueFoods: readonly CatalogueFood[] };

/** A meal's photo, what the service sees in it, and the way into today's log. */
export function FoodPhotoCard({ photos, catalogueFoods }: FoodPhotoCardProps) {
  const { current, hasConsent, isUploading } = photos;
  const isSourceDisabled = isUploading || !hasConsent;
  return (
    <Card style={styles.panel}>
      <SectionHeader eyebrow="تخمین تصویری" small title="عکس وعده" />
      <PhotoStage isUploading={isUploading} uri={photos.previewUri} />
      <Text style={textStyles.mutedText}>
        عکس فقط برای شناسایی تقریبی غذا از طریق سرویس هوش مصنوعی تنظیم‌شده پردازش می‌شود؛ اطلاعات حساب یا پزشکی همراه آن
        ارسال نمی‌شود.
      </Text>
      <Pressable
        accessibilityLabel={CONSENT}
        accessibilityRole="checkbox"
        {...announcedState({ checked: hasConsent })}
        onPress={photos.toggleConsent}
        style={styles.consent}
      >
        <View style={[styles.box, hasConsent && styles.checkedBox]}>
          {hasConsent && (
            <Text allowFontScaling={false} style={styles.tick}>
              ✓
            </Text>
          )}
        </View>
        <Text style={[textStyles.text, styles.consentText]}>{CONSENT}</Text>
      </Pressable>
      <View style={styles.sources}>
        <PhotoSourceButton disabled={isSourceDisabled} icon="camera" label="گرفتن عکس" onPress={photos.photograph} />
        <PhotoSourceButton
          disabled={isSourceDisabled}
          icon="foodLog"
          label="انتخاب از گالری"
          onPress={photos.pickFromGallery}
        />
      </View>
      {photos.estimates.length > 0 && <PhotoHistory photos={photos} />}
      {current &&
        (isPhotoEstimateResult(current) ? (
          <EstimateResult catalogueFoods={catalogueFoods} estimate={current} photos={photos} />
        ) : (
          <EstimateState estimate={current} />
        ))}
    </Card>
  );
}

function PhotoStage({ isUploading, uri }: { isUploading: boolean; uri: string | null }) {
  return (
    <View style={styles.stage}>
      {uri === null ? (
        <>
          <AppIcon color={colors.aqua} name="camera" size={korvantaTokens.iconSize.xl} />
          <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>عکس غذا را انتخاب کن</Text>
        </>
      ) : (
        <Media
          accessibilityLabel="پیش‌نمایش عکس وعده"
          accessibilityRole="image"
          accessible
          source={{ uri }}
          style={StyleSheet.absoluteFill}
        />
      )}
      {isUploading && (
        <View accessible accessibilityLabel="در حال آپلود…" accessibilityRole="progressbar" style={styles.uploading}>
          <ActivityIndicator color={colors.aqua} />
          <Text style={textStyles.name}>در حال آپلود…</Text>
        </View>
      )}
    </View>
  );
}

type PhotoSourceButtonProps = { icon: AppIconName; label: string; disabled: boolean; onPress: () => void };

function PhotoSourceButton({ icon, label, disabled, onPress }: PhotoSourceButtonProps) {
  return (
    <Button
      disabled={disabled}
      label={label}
      leadingIcon={<AppIcon color={disabled ? colors.muted : colors.aqua} name={icon} size={20} />}
      onPress={onPress}
      quiet
      style={styles.source}
      variant="secondary"
    />
  );
}

function PhotoHistory({ photos: { current, estimates, select } }: { photos: FoodPhotos }) {
  return (
    <View accessibilityLabel="سابقه تحلیل عکس" accessibilityRole="radiogroup" style={styles.history}>
      <SectionHeader
        small
        title="سابقه تحلیل عکس"
        trailing={<Text style={textStyles.mutedText}>{wholeFigure(estimates.length)}</Text>}
      />
      {estimates.map((estimate) => {
        const { id, created_at } = estimate;
        const isCurrent = id === current?.id;
        return (
          <Pressable
            key={id}
            accessibilityRole="radio"
            {...radioKeys(isCurrent, true)}
            onPress={() => select(id)}
            style={({ pressed }) => [styles.past, isCurrent && styles.currentPast, pressed && styles.pressed]}
          >
            <Text style={[textStyles.text, styles.pastTitle]}>{photoEstimatePresentation(estimate).title}</Text>
            <Text style={textStyles.label}>{formatPhotoHistoryDate(created_at) || id}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const noticeVariants = new Map<string, 'danger' | 'warning'>([
  ['failed', 'danger'],
  ['expired', 'warning'],
  ['deleted', 'warning'],
]);

function EstimateState({ estimate }: { estimate: FoodPhotoEstimate }) {
  const { title, message } = photoEstimatePresentation(estimate);
  return <Notice compact message={message} title={title} variant={noticeVariants.get(estimate.status) ?? 'info'} />;
}

type EstimateResultProps = FoodPhotoCardProps & { estimate: FoodPhotoEstimate };

function EstimateResult({ estimate, photos, catalogueFoods }: EstimateResultProps) {
  const { items, macro_totals: totals, macro_totals_complete: isComplete } = estimate;
  return (
    <>
      <View style={styles.summary}>
        <View style={styles.energy}>
          <View>
            <Text style={textStyles.mutedText}>کالری تخمینی</Text>
            <Figure size="large" value={wholeFigure(totals.energy_kcal ?? totals.calories, 'kcal')} />
          </View>
          <Badge label="تخمینی" />
        </View>
        <Facts
          columns={3}
          facts={[
            { label: 'پروتئین', value: wholeFigure(totals.protein_g, 'g') },
            { label: 'کربوهیدرات', value: wholeFigure(totals.carbohydrate_g, 'g') },
            { label: 'چربی', value: wholeFigure(totals.fat_g, 'g') },
          ]}
        />
      </View>
      {!isComplete && <Notice compact message="برای تکمیل نتیجه، موارد نامشخص را اصلاح یا حذف کن." variant="warning" />}
      <DisclosureCard
        icon="foodLog"
        summary="موارد شناسایی‌شده را بررسی کن"
        title={`جزئیات تشخیص · ${items.length} مورد`}
      >
        <CardFoot style={styles.items}>
          {items.map((item) => (
            <PhotoItemCard key={item.item_id} catalogueFoods={catalogueFoods} item={item} photos={photos} />
          ))}
        </CardFoot>
      </DisclosureCard>
      <Button
        disabled={photos.isBusy || !isComplete || !photoEstimatePresentation(estimate).canConfirm}
        label="تأیید و ثبت در امروز"
        loading={photos.isDoing('confirm')}
        onPress={photos.confirm}
      />
      <Button
        disabled={photos.isBusy}
        label="پاک کردن نتیجه"
        loading={photos.isDoing('clear')}
        onPress={photos.clear}
        variant="ghost"
      />
    </>
  );
}

const { colors, layout, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  panel: { gap: spacing[4] },
  stage: {
    alignItems: 'center',
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    gap: spacing[2],
    height: 220,
    justifyContent: 'center',
    overflow: 'hidden',
  },
  uploading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: colors.mediaOverlay,
    gap: spacing[3],
    justifyContent: 'center',
  },
  consent: { ...RTL_ROW, alignItems: 'center', gap: spacing[3], minHeight: layout.minimumTouchTarget },
  box: {
    alignItems: 'center',
    borderColor: colors.muted,
    borderRadius: 6,
    borderWidth: 1,
    height: 24,
    justifyContent: 'center',
    width: 24,
  },
  checkedBox: { backgroundColor: colors.aqua, borderColor: colors.aqua },
  tick: { color: colors.petrol, fontSize: 16, lineHeight: 20 },
  consentText: { flexShrink: 1 },
  sources: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  source: { flexGrow: 1 },
  history: { gap: spacing[2] },
  past: {
    ...RTL_ROW,
    alignItems: 'center',
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    columnGap: spacing[3],
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[2],
  },
  currentPast: { borderColor: colors.aqua },
  pressed: { opacity: 0.8 },
  pastTitle: { flexShrink: 1 },
  summary: { gap: spacing[3] },
  energy: { ...RTL_ROW, alignItems: 'flex-start', justifyContent: 'space-between' },
  items: { marginTop: -spacing[4] },
});
