/*
 * Draws the member area's tab bar and reports its height through
 * `BottomTabBarHeightCallbackContext`. `shownTabs` picks and sorts the routes that get a tab, and
 * each of them becomes a memoized `TabItem`, which emits the tab events and navigates. While the
 * keyboard is shown, the bar renders nothing and reports a height of 0, provided that the options
 * of the current route ask for it.
 */
import { type BottomTabBarProps, BottomTabBarHeightCallbackContext } from 'expo-router/js-tabs';
import { memo, use, useEffect, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, Text, View } from 'react-native';
import { getTextDirectionStyle, RTL_ROW } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';

/**
 * Route names in display order, from the right edge. A shown route that is missing here would get
 * index -1 and so come before all the others.
 */
export const MEMBER_TAB_ORDER = ['index', 'workouts', 'nutrition', 'progress', 'more'];

/**
 * Both this height and the border width go into the styles and into the reported height. A number
 * changed in only one of these places would make the report differ from the real layout.
 */
const ROW_HEIGHT = 72;
const BORDER_WIDTH = 1;
/** Native, so it shows at once, even while the next screen is still rendering. */
const PRESS_RIPPLE = { borderless: true, color: korvantaTokens.colors.line, radius: 40 };

type Route = BottomTabBarProps['state']['routes'][number];
type TabOptions = BottomTabBarProps['descriptors'][string]['options'];

export function MemberBottomTabBar({ state, descriptors, navigation, insets }: BottomTabBarProps) {
  const reportHeight = use(BottomTabBarHeightCallbackContext);
  const isKeyboardShown = useIsKeyboardShown();
  const currentRoute = state.routes[state.index];
  // The open route decides, not the bar: another route's `tabBarHideOnKeyboard` has no effect. If
  // the current route has no descriptor, the bar stays visible.
  const isHidden = isKeyboardShown && !!currentRoute && !!descriptors[currentRoute.key]?.options.tabBarHideOnKeyboard;
  const bottomInset = Math.max(0, insets.bottom);
  // A bottom inset of 48 gives 72 + 1 + 48 = 121. A negative inset counts as 0.
  const expectedHeight = isHidden ? 0 : ROW_HEIGHT + BORDER_WIDTH + bottomInset;

  // `onLayout` alone is not enough: a hidden bar renders no view, so no layout event would report
  // the 0.
  useEffect(() => reportHeight?.(expectedHeight), [reportHeight, expectedHeight]);

  // This return has to stay below the hooks, because React needs the same hook calls in each
  // render.
  if (isHidden) return null;

  const barInsets = {
    paddingBottom: bottomInset,
    // The bar is right-to-left, so it starts at the right edge.
    paddingStart: Math.max(0, insets.right),
    paddingEnd: Math.max(0, insets.left),
  };
  return (
    <View
      accessibilityLabel="ناوبری اصلی"
      onLayout={(event) => reportHeight?.(event.nativeEvent.layout.height)}
      role="navigation"
      style={[styles.bar, barInsets]}
    >
      <View style={styles.row}>
        {shownTabs(state.routes, descriptors).map(({ route, options }) => {
          // The body analysis page has no tab of its own, so the progress tab is shown as selected
          // while that page is open.
          const isFocused =
            route.key === currentRoute?.key || (route.name === 'progress' && currentRoute?.name === 'body-analysis');
          return (
            <TabItem
              key={route.key}
              accessibilityLabel={options.tabBarAccessibilityLabel}
              allowFontScaling={options.tabBarAllowFontScaling}
              icon={options.tabBarIcon}
              isFocused={isFocused}
              label={typeof options.tabBarLabel === 'string' ? options.tabBarLabel : (options.title ?? route.name)}
              navigation={navigation}
              route={route}
              testID={options.tabBarButtonTestID}
            />
          );
        })}
      </View>
    </View>
  );
}

function shownTabs(routes: Route[], descriptors: BottomTabBarProps['descriptors']) {
  // `flatMap` builds a new array, so the in-place `sort` leaves the `routes` of the navigation
  // state in their own order.
  return routes
    .flatMap((route) => {
      const options = descriptors[route.key]?.options;
      // Drops routes without an icon, such as `body-analysis`, and those with `display: 'none'`,
      // which is how a tab declared with `href: null` arrives here. The style is flattened first,
      // because it may be a nested array.
      const isShown = options?.tabBarIcon && StyleSheet.flatten(options.tabBarItemStyle)?.display !== 'none';
      return isShown ? [{ route, options }] : [];
    })
    .sort((a, b) => MEMBER_TAB_ORDER.indexOf(a.route.name) - MEMBER_TAB_ORDER.indexOf(b.route.name));
}

/**
 * What one tab needs from its route and options. `isFocused` comes from the bar, so it can be true
 * for a tab whose route is not the current one.
 */
type TabItemProps = {
  accessibilityLabel: TabOptions['tabBarAccessibilityLabel'];
  allowFontScaling: TabOptions['tabBarAllowFontScaling'];
  icon: TabOptions['tabBarIcon'];
  isFocused: boolean;
  label: string;
  navigation: BottomTabBarProps['navigation'];
  route: Route;
  testID: TabOptions['tabBarButtonTestID'];
};

/** Memoized. The options are separate props, because the `options` object is new on each render. */
const TabItem = memo(function TabItem({ icon, isFocused, label, navigation, route, ...props }: TabItemProps) {
  const color = isFocused ? korvantaTokens.colors.aqua : korvantaTokens.colors.muted;

  function open() {
    // Emitted for the selected tab too, so that listeners hear of each press. Navigation follows
    // only if the tab isn't selected and no listener has called `preventDefault`. A press on the
    // progress tab while body analysis is open therefore changes nothing.
    const event = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
    if (!isFocused && !event.defaultPrevented) navigation.navigate(route.name, route.params);
  }

  return (
    <Pressable
      accessibilityLabel={props.accessibilityLabel ?? label}
      accessibilityRole="button"
      // Announced as the selected tab on a phone, and as the current page in a browser (`aria-current`).
      accessibilityState={{ selected: isFocused }}
      aria-current={isFocused ? 'page' : undefined}
      android_ripple={PRESS_RIPPLE}
      onLongPress={() => navigation.emit({ type: 'tabLongPress', target: route.key })}
      onPress={open}
      style={({ pressed }) => [styles.item, pressed && styles.pressedItem]}
      testID={props.testID}
    >
      <View style={[styles.content, isFocused && styles.focusedContent]}>
        {icon?.({ focused: isFocused, color, size: 25 })}
        <Text
          adjustsFontSizeToFit
          allowFontScaling={props.allowFontScaling ?? true}
          minimumFontScale={0.72}
          numberOfLines={1}
          style={[styles.label, { color }, isFocused && styles.focusedLabel]}
        >
          {label}
        </Text>
        {isFocused && <View style={styles.indicator} />}
      </View>
    </Pressable>
  );
});

/**
 * Follows the keyboard by its events alone. It starts at false, so a keyboard that is already open
 * at mount goes unnoticed until the next event.
 */
function useIsKeyboardShown() {
  const [isShown, setIsShown] = useState(false);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', () => setIsShown(true)),
      Keyboard.addListener('keyboardDidHide', () => setIsShown(false)),
    ];
    // Without the removal, each mount would leave two listeners behind that still set the state of
    // an unmounted bar.
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return isShown;
}

const styles = StyleSheet.create({
  bar: {
    backgroundColor: korvantaTokens.colors.surface,
    borderTopColor: korvantaTokens.colors.line,
    borderTopWidth: BORDER_WIDTH,
    width: '100%',
  },
  row: { ...RTL_ROW, height: ROW_HEIGHT, paddingHorizontal: korvantaTokens.spacing[2] },
  item: {
    flex: 1,
    justifyContent: 'center',
    minWidth: korvantaTokens.layout.minimumTouchTarget,
    paddingHorizontal: 2,
  },
  pressedItem: { opacity: 0.82 },
  content: {
    alignItems: 'center',
    alignSelf: 'center',
    borderRadius: korvantaTokens.radii.medium,
    gap: korvantaTokens.spacing[1],
    justifyContent: 'center',
    maxWidth: 104,
    minHeight: 54,
    width: '100%',
  },
  focusedContent: { backgroundColor: korvantaTokens.colors.surfaceInteractive },
  label: {
    ...getTextDirectionStyle('rtl', 'center'),
    fontFamily: korvantaTokens.typography.fontFamily.bodyPersian,
    fontSize: korvantaTokens.typography.fontSize.compact,
    lineHeight: 16,
  },
  focusedLabel: { fontWeight: korvantaTokens.typography.fontWeight.bold },
  indicator: {
    alignSelf: 'center',
    backgroundColor: korvantaTokens.colors.aqua,
    borderRadius: korvantaTokens.radii.pill,
    bottom: -6,
    height: 4,
    position: 'absolute',
    width: 34,
  },
});
