import { createContext, type RefObject } from 'react';
import { type ScrollView } from 'react-native';

/** The scroll view of the surrounding `Screen`, `Sheet` or `Dialog`. */
export const PageScroller = createContext<RefObject<ScrollView | null> | null>(null);
