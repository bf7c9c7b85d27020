/*
 * Declares the pages of the member area and decides which of them get a tab. The route snapshot
 * goes through `decideMobileRoute` for training and for nutrition, and `tab` turns a refusal into
 * `href: null`. The navigator then passes its state and these options to `MemberBottomTabBar`,
 * which filters, sorts and draws the tabs.
 */
import Tabs from 'expo-router/js-tabs';
import { type ColorValue, Platform, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScreenEdges } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { decideMobileRoute } from '../routing/routeDecision';
import { useMobileRouteSnapshot } from '../routing/RouteStateProvider';
import { screenFrame } from '../routing/ScreenErrorBoundary';
import { MemberBottomTabBar } from './MemberBottomTabBar';
import { MemberNavigationIcon, type MemberNavigationIconName } from './MemberNavigationIcon';

const isBrowser = Platform.OS === 'web';
/**
 * The bottom edge is left out because the tab bar already pads for it. Otherwise the pages would
 * leave that room twice.
 */
const edgesAboveBar = ['top'] as const;
const shownScene = { backgroundColor: korvantaTokens.colors.canvas };

/** Hides the inactive tabs in browsers. Unlike `display: 'none'`, `content-visibility` keeps their layout. */
const hiddenScene = {
  ...shownScene,
  ...(globalThis.CSS?.supports?.('content-visibility', 'hidden')
    ? { contentVisibility: 'hidden' }
    : { display: 'none' }),
} as ViewStyle;

/**
 * Just the parts of the navigator's arguments that `screenOptions` reads.
 */
type Tab = { route: { key: string }; navigation: { getState: () => { index: number; routes: { key: string }[] } } };

function screenOptions({ route, navigation }: Tab) {
  const { index, routes } = navigation.getState();
  // Not `isFocused()`: it is false while another page covers all tabs, so the selected tab would be hidden too.
  const isChosen = routes[index]?.key === route.key;
  return {
    headerShown: false,
    sceneStyle: isBrowser && !isChosen ? hiddenScene : shownScene,
    tabBarHideOnKeyboard: true,
  };
}

function tab(title: string, icon: MemberNavigationIconName, isOffered = true) {
  return {
    title,
    // Ignores the `size` that the bar passes, since `MemberNavigationIcon` sets its own.
    tabBarIcon: ({ color }: { color: ColorValue }) => <MemberNavigationIcon color={color} name={icon} />,
    ...(!isOffered && { href: null }),
  };
}

export function MemberTabsLayout() {
  const snapshot = useMobileRouteSnapshot();
  const insets = useSafeAreaInsets();
  // Any status other than `allow` removes the tab. The route stays registered even so, because
  // `href: null` takes away only the tab.
  const offersTraining = decideMobileRoute('member', snapshot, 'training').status === 'allow';
  const offersNutrition = decideMobileRoute('member', snapshot, 'nutrition').status === 'allow';
  return (
    <ScreenEdges value={edgesAboveBar}>
      <Tabs
        safeAreaInsets={insets}
        screenLayout={screenFrame}
        screenOptions={screenOptions}
        tabBar={(bar) => <MemberBottomTabBar {...bar} />}
      >
        <Tabs.Screen name="index" options={tab('امروز', 'home')} />
        <Tabs.Screen name="workouts" options={tab('تمرین', 'dumbbell', offersTraining)} />
        <Tabs.Screen name="nutrition" options={tab('تغذیه', 'nutrition', offersNutrition)} />
        <Tabs.Screen name="progress" options={tab('پیشرفت', 'progress')} />
        <Tabs.Screen name="body-analysis" options={{ href: null }} />
        <Tabs.Screen name="more" options={tab('بیشتر', 'more')} />
      </Tabs>
    </ScreenEdges>
  );
}
