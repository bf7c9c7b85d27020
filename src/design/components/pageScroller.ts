import { createContext, type RefObject } from 'react';
import { type ScrollView } from 'react-native';

/** What scrolls around a part: its `Screen`, `Sheet` or `Dialog`. */
export const PageScroller = createContext<RefObject<ScrollView | null> | null>(null);
