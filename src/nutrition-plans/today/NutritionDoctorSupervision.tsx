/*
 * Shows the physician's side of a nutrition plan in a disclosure card. physicianState reduces the
 * plan to one state, and stateTexts turns that state into the texts of the approval and guidance
 * rows. The supplement and lab rows lead to pages of their own, while the other two only inform.
 * DoctorItem draws the rows and takes their colours from kinds.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Badge, DisclosureCard, Tile } from '@/design';
import { type AppIconName, TextIcon } from '@/design/components/AppIcon';
import { getRowDirectionStyle, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { ConversationPanel } from '@/shell/conversations/ConversationPanel';
import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { physicianState, type PhysicianState } from './physicianState';

const NOT_REVIEWED = 'این نسخه به بررسی پزشک نیاز ندارد';

/**
 * The Record type demands both texts for each state, so a state added to PhysicianState doesn't
 * compile until it is described here. The guidance is a fallback: a rejected plan with notes from
 * the physician shows those notes instead.
 */
const stateTexts: Record<PhysicianState, { approval: string; guidance: string }> = {
  no_plan: { approval: 'پس از ساخت برنامه', guidance: NOT_REVIEWED },
  not_required: { approval: 'بررسی پزشک لازم نیست', guidance: NOT_REVIEWED },
  waiting: { approval: 'در انتظار تأیید پزشک', guidance: 'پس از بررسی پزشک' },
  approved: { approval: 'تأییدشده توسط پزشک', guidance: 'راهنمایی ثبت نشده' },
  rejected: { approval: 'ردشده توسط پزشک', guidance: 'راهنمایی ثبت نشده' },
  open: { approval: 'نیازمند بررسی', guidance: 'راهنمایی ثبت نشده' },
};

/** The physician's part in the plan: conversation, supplements, approval, lab results and notes. */
export function NutritionDoctorSupervision({ plan }: { plan: NutritionPlan | null }) {
  const router = useRouter();
  const state = physicianState(plan);
  const { approval, guidance } = stateTexts[state];
  // Drives both the mark in the card's header and the approval row, so the two can't disagree.
  const isWaiting = state === 'waiting';
  return (
    <DisclosureCard
      leading={<Tile icon="doctor" />}
      summary="خدمات و وضعیت بررسی پزشکی در یک نگاه"
      title="تحت نظر پزشک"
      trailing={
        isWaiting && (
          <Text style={[textStyles.label, styles.waiting]}>
            <TextIcon name="dot" /> در انتظار پزشک
          </Text>
        )
      }
    >
      {/* Without a review there is no physician to talk to, and the service has no conversation. */}
      {plan && state !== 'not_required' && <ConversationPanel kind="nutrition" planId={plan.id} />}
      <View>
        <DoctorItem
          icon="supplement"
          kind="supplements"
          label="مکمل‌های من"
          onPress={() => router.push('/member/nutrition-supplements')}
          subtitle="دستورها و پیگیری مکمل‌ها"
          tag="تجویز و پیگیری"
        />
        <DoctorItem icon="check" kind="approved" label="تأیید برنامه غذایی" subtitle={approval} waiting={isWaiting} />
        <DoctorItem
          icon="lab"
          kind="labs"
          label="آزمایشات من"
          onPress={() => router.push('/member/nutrition-labs')}
          subtitle="نتایج و سابقه بررسی"
        />
        <DoctorItem
          icon="document"
          kind="guidance"
          label="راهنمایی‌های پزشک"
          subtitle={plan?.physician_user_visible_notes ?? guidance}
        />
      </View>
    </DisclosureCard>
  );
}

const { colors, layout, radii, spacing } = korvantaTokens;

/**
 * The keys also define the kinds that DoctorItem accepts, so a new row kind starts with an entry
 * here.
 */
const kinds = {
  supplements: { ground: colors.aquaAtmosphere, icon: colors.aqua },
  approved: { ground: colors.successSurface, icon: colors.aqua },
  labs: { ground: 'rgba(99,102,241,0.16)', icon: colors.aqua },
  guidance: { ground: colors.warningSurface, icon: colors.amber },
};

type DoctorItemProps = {
  icon: AppIconName;
  label: string;
  subtitle: string;
  kind: keyof typeof kinds;
  tag?: string;
  /**
   * Colours the subtitle as urgent and puts a dot before it.
   */
  waiting?: boolean;
  /**
   * Decides what the row is: with a handler it is a button with an arrow, without one it is plain
   * content.
   */
  onPress?: () => void;
};

function DoctorItem({ icon, label, subtitle, kind, tag, waiting = false, onPress }: DoctorItemProps) {
  // The supplements row comes first and so has no line above it. If another row takes the first
  // place, this condition has to change with it.
  const row = [styles.item, getRowDirectionStyle(), kind !== 'supplements' && styles.nextItem];
  // Renamed because the icon prop, which holds the icon's name, already uses that word.
  const { ground, icon: iconColor } = kinds[kind];
  // Built once, because the plain row and the pressable row wrap the same content.
  const content = (
    <>
      <View style={[styles.tile, { backgroundColor: ground }]}>
        <AppIcon color={iconColor} name={icon} />
      </View>
      <View style={styles.texts}>
        <View style={[styles.label, getRowDirectionStyle()]}>
          <Text style={[textStyles.name, styles.name]}>{label}</Text>
          {tag && <Badge label={tag} tone="quiet" />}
        </View>
        <Text style={[textStyles.mutedText, waiting && styles.waiting]}>
          {waiting && <TextIcon name="dot" />}
          {waiting && ' '}
          {withDirectionMark(subtitle)}
        </Text>
      </View>
      {onPress && <AppIcon color={colors.muted} name="arrowLeft" />}
    </>
  );
  // A row that leads nowhere stays a plain view, so screen readers don't announce a button that
  // does nothing.
  if (!onPress) return <View style={row}>{content}</View>;
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [row, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  );
}

/**
 * The texts take the width left between the tile and the arrow. In the label row a long name can
 * shrink and wrap, and a tag that doesn't fit beside it moves to the next line.
 */
const styles = StyleSheet.create({
  waiting: { color: colors.danger },
  item: { alignItems: 'center', gap: spacing[3], minHeight: layout.minimumTouchTarget, paddingVertical: spacing[3] },
  nextItem: { borderTopColor: colors.line, borderTopWidth: 1 },
  pressed: { opacity: 0.7 },
  tile: { alignItems: 'center', borderRadius: radii.medium, height: 44, justifyContent: 'center', width: 44 },
  texts: { flex: 1 },
  label: { alignItems: 'center', columnGap: spacing[2], flexWrap: 'wrap' },
  name: { flexShrink: 1 },
});
