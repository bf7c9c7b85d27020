/*
 * Lets components take the Android back button in a fixed order. The provider owns one coordinator
 * and connects it to the system's back event, and `useAndroidBackHandler` registers a component's
 * handler there for as long as it is enabled and mounted. A press that no handler takes falls
 * through to the router, or closes the app.
 */
import { useNavigation, useRouter } from 'expo-router';
import { createContext, type ReactNode, use, useEffect, useEffectEvent, useMemo } from 'react';
import { BackHandler } from 'react-native';

/**
 * The higher number is asked first.
 */
const PRIORITIES = { overlay: 3, wizard: 2, upload: 1 } as const;

export type AndroidBackHandlerKind = keyof typeof PRIORITIES;
/** Returns whether it has handled the press. */
type AndroidBackHandler = () => boolean;
export type AndroidBackNavigation = { canGoBack: () => boolean; goBack: () => void; exitApp: () => void };

/** Passes each press of the back button to the registered handlers. If none handles it, goes back or exits the app. */
export class AndroidBackCoordinator {
  private readonly handlers = new Map<number, { handler: AndroidBackHandler; id: number; priority: number }>();
  private nextHandlerId = 0;

  constructor(private readonly navigation: AndroidBackNavigation) {}

  register(kind: AndroidBackHandlerKind, handler: AndroidBackHandler) {
    // Ids only grow, so the higher of two ids is the newer handler.
    const id = ++this.nextHandlerId;
    this.handlers.set(id, { handler, id, priority: PRIORITIES[kind] });
    return () => {
      this.handlers.delete(id);
    };
  }

  handleBack(): true {
    // Wizards with ids 1 and 2, an upload with 3 and an overlay with 4 are asked in the order 4,
    // 2, 1, 3. Sorting a copy lets a handler unregister during the press.
    const registrations = [...this.handlers.values()].sort((a, b) => b.priority - a.priority || b.id - a.id);
    // `some` stops at the first handler that returns true.
    if (registrations.some(({ handler }) => handler())) return true;
    if (this.navigation.canGoBack()) this.navigation.goBack();
    else this.navigation.exitApp();
    // Tells `BackHandler` that the press is dealt with, so the system's default action doesn't
    // follow.
    return true;
  }
}

const CoordinatorContext = createContext<AndroidBackCoordinator | null>(null);

export function AndroidBackBehaviorProvider({ children }: { children: ReactNode }) {
  const router = useRouter();
  const coordinator = useMemo(
    () =>
      new AndroidBackCoordinator({
        canGoBack: () => router.canGoBack(),
        goBack: () => router.back(),
        exitApp: () => BackHandler.exitApp(),
      }),
    [router],
  );
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => coordinator.handleBack());
    return () => subscription.remove();
  }, [coordinator]);
  return <CoordinatorContext value={coordinator}>{children}</CoordinatorContext>;
}

export function useAndroidBackHandler(kind: AndroidBackHandlerKind, handler: AndroidBackHandler, enabled = true) {
  const coordinator = use(CoordinatorContext);
  if (!coordinator) throw new Error('useAndroidBackHandler must be used inside AndroidBackBehaviorProvider');
  const navigation = useNavigation();
  // Calls the handler of the latest render without registering again, which would give it a new id
  // and move it ahead of others of its kind.
  const handleBack = useEffectEvent(handler);
  useEffect(() => {
    // A handler that is enabled again gets a new id, so it counts as the newest.
    if (!enabled) return;
    // A covered screen stays mounted, but must not handle presses.
    return coordinator.register(kind, () => navigation.isFocused() && handleBack());
  }, [coordinator, enabled, kind, navigation]);
}
