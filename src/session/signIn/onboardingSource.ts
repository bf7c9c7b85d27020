import { type Href, useLocalSearchParams, useRouter } from 'expo-router';
import { firstRouteParam, type RouteParam } from '@/core/routeParam';

/** Marks someone who came from the questionnaire that is answered before there is an account. */
export const PUBLIC_ONBOARDING_SOURCE = 'public-onboarding';

export const isFromQuestionnaire = (source: RouteParam) => firstRouteParam(source) === PUBLIC_ONBOARDING_SOURCE;

export function publicOnboardingParams(source: RouteParam) {
  return source === PUBLIC_ONBOARDING_SOURCE ? { source: PUBLIC_ONBOARDING_SOURCE } : {};
}

/** Where a successful sign-in leads. */
export function onboardingRoute(source: RouteParam): Href {
  return source === PUBLIC_ONBOARDING_SOURCE
    ? { pathname: '/onboarding', params: publicOnboardingParams(source) }
    : '/onboarding';
}

/** Where a sign-in screen can lead. Each route takes along the source that the screen was opened with. */
export function useSignInRoutes() {
  const router = useRouter();
  const { source } = useLocalSearchParams<{ source?: string | string[] }>();
  return {
    signInScreen: (name: 'sign-in' | 'register' | 'forgot-password'): Href => ({
      pathname: `/auth/${name}`,
      params: publicOnboardingParams(source),
    }),
    openOnboarding: () => router.replace(onboardingRoute(source)),
  };
}
