/*
 * Wraps a group of profile questions in a card, with the title and a decorative icon in its header
 * and the questions below, so that the sections of the page share one frame and spacing.
 */
import { type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { AppIcon, Card, SectionHeader } from '@/design';
import { type AppIconName } from '@/design/components/AppIcon';
import { korvantaTokens } from '@/design/tokens';

type ProfileFormGroupProps = { title: string; icon: AppIconName; children: ReactNode };

export function ProfileFormGroup({ title, icon, children }: ProfileFormGroupProps) {
  return (
    <Card style={styles.group}>
      <SectionHeader small title={title} trailing={<AppIcon color={korvantaTokens.colors.aqua} name={icon} />} />
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({ group: { gap: korvantaTokens.spacing[5] } });
