import { type Href, useLocalSearchParams, useRouter } from 'expo-router';
import { firstRouteParam, type RouteParam } from '@/core/routeParam';

/** The `source` of users who come from the questionnaire before sign-up. */
export const PUBLIC_ONBOARDING_SOURCE = 'public-onboarding';

export const isFromQuestionnaire = (source: RouteParam) => firstRouteParam(source) === PUBLIC_ONBOARDING_SOURCE;

export function publicOnboardingParams(source: RouteParam) {
  return source === PUBLIC_ONBOARDING_SOURCE ? { source: PUBLIC_ONBOARDING_SOURCE } : {};
}

/** The route to open after a successful sign-in. */
export function onboardingRoute(source: RouteParam): Href {
  return source === PUBLIC_ONBOARDING_SOURCE
    ? { pathname: '/onboarding', params: publicOnboardingParams(source) }
    : '/onboarding';
}

/** The routes that a sign-in screen can open; each keeps the `source` with which the screen was opened. */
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
