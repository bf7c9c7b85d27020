import Tabs from 'expo-router/js-tabs';
import { type ColorValue } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { enableScreens, screensEnabled } from 'react-native-screens';
import { korvantaTokens } from '@/design/tokens';
import { decideMobileRoute } from '../routing/routeDecision';
import { useMobileRouteSnapshot } from '../routing/RouteStateProvider';
import { screenFrame } from '../routing/ScreenFailureBoundary';
import { MemberBottomTabBar } from './MemberBottomTabBar';
import { MemberNavigationIcon, type MemberNavigationIconName } from './MemberNavigationIcon';

// Phones do so by themselves. In a browser the keyboard would also reach the buttons of the tabs that don't show.
if (!screensEnabled()) enableScreens();

const screenOptions = {
  headerShown: false,
  sceneStyle: { backgroundColor: korvantaTokens.colors.canvas },
  tabBarHideOnKeyboard: true,
} as const;

function tab(title: string, icon: MemberNavigationIconName, isOffered = true) {
  return {
    title,
    tabBarIcon: ({ color }: { color: ColorValue }) => <MemberNavigationIcon color={color} name={icon} />,
    ...(!isOffered && { href: null }),
  };
}

export function MemberTabsLayout() {
  const snapshot = useMobileRouteSnapshot();
  const insets = useSafeAreaInsets();
  const offersTraining = decideMobileRoute('member', snapshot, 'training').status === 'allow';
  const offersNutrition = decideMobileRoute('member', snapshot, 'nutrition').status === 'allow';
  return (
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
  );
}
