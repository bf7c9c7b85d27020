import { useState } from 'react';
import {
  availableMediaPresentations,
  buildExerciseMediaItems,
  type MediaPresentation,
} from '../../media/exerciseMediaItems';
import { useExercise, useExerciseMediaInventory } from '../exerciseQueries';
import { type ExerciseDetail } from '../exerciseRecords';

/** Whose media the service sent. */
function servedPresentation(detail: ExerciseDetail | null | undefined): MediaPresentation {
  const served = detail?.media_presentation;
  if (served === 'female' || served === 'male') return served;
  return detail?.media_assets?.[0]?.presentation === 'female' ? 'female' : 'male';
}

/** One exercise with the demonstrator that the member chose, as far as there is one. */
export function useDemonstrator(slug: string) {
  const [choice, setChoice] = useState<{ slug: string; presentation: MediaPresentation } | null>(null);
  const [position, setPosition] = useState({ of: '', index: 0 });
  const chosen = choice?.slug === slug ? choice.presentation : null;
  const exercise = useExercise(slug, null);
  const wish = useExercise(slug, chosen);
  const inventory = useExerciseMediaInventory(slug);
  // Until the other one's media have come, and if they don't, the page stays as it is.
  const detail = wish.data ?? exercise.data;

  const items = detail ? buildExerciseMediaItems(detail) : [];
  const known = inventory.data ?? detail;
  const inventoryItems = known ? buildExerciseMediaItems(known) : [];
  const available = availableMediaPresentations(inventoryItems.length > 0 ? inventoryItems : items);
  // The service may answer with the other one: then that is what shows.
  const wanted = wish.isLoading ? (chosen ?? 'male') : servedPresentation(detail);
  const shown = available.includes(wanted) ? wanted : (available[0] ?? wanted);

  // Other media begin with their first one.
  const shownMedia = [slug, chosen, ...items.map(({ key }) => key)].join(' ');
  return {
    exercise,
    /** The same exercise as the member wants to see it. */
    wish,
    items,
    available,
    shown,
    index: position.of === shownMedia ? position.index : 0,
    setIndex: (index: number) => setPosition({ of: shownMedia, index }),
    choose(presentation: MediaPresentation) {
      if (presentation !== shown && available.includes(presentation)) setChoice({ slug, presentation });
    },
  };
}
