/*
 * Lays out a sign-in screen as one centred panel: the brand, a page heading and then the children
 * of the caller. The panel sits in a `Screen` that is told to follow the focused field and to keep
 * `ROOM_FOR_SUBMIT` as its offset. The component holds no state, so fields, messages and actions
 * belong to the screen that passes them in.
 */
import { type ReactNode } from 'react';
import { Text, View } from 'react-native';
import { PageHeading } from '@/design';
import { Screen } from '@/design/components/Screen';
import { authCopy } from '../authCopy';
import { authStyles } from './authStyles';

/** Keeps the last field's error and the submit button above the keyboard. */
const ROOM_FOR_SUBMIT = 128;

/**
 * Without a `subtitle`, the heading gets undefined as its supporting text.
 */
type AuthScaffoldProps = { eyebrow: string; title: string; subtitle?: string; children: ReactNode };

/** The layout of every sign-in screen. */
export function AuthScaffold({ eyebrow, title, subtitle, children }: AuthScaffoldProps) {
  return (
    <Screen
      contentContainerStyle={authStyles.screen}
      contentWidth="reading"
      keyboardDismissMode="none"
      keyboardFocusAware
      keyboardFocusOffset={ROOM_FOR_SUBMIT}
    >
      <View style={authStyles.panel} testID="auth-form-panel">
        <View style={authStyles.brandRow}>
          <Text style={authStyles.brand}>{authCopy.common.brand}</Text>
        </View>
        <PageHeading
          compact={false}
          eyebrow={eyebrow}
          style={authStyles.heading}
          supportingText={subtitle}
          title={title}
        />
        <View style={authStyles.content}>{children}</View>
      </View>
    </Screen>
  );
}
