import { useState } from 'react';
import {
  availableMediaPresentations,
  buildExerciseMediaItems,
  type MediaPresentation,
} from '../../media/exerciseMediaItems';
import { useExercise, useExerciseMediaInventory } from '../exerciseQueries';
import { type ExerciseDetail } from '../exerciseRecords';

/** The demonstrator whose media the response contains. */
function servedPresentation(detail: ExerciseDetail | null | undefined): MediaPresentation {
  const served = detail?.media_presentation;
  if (served === 'female' || served === 'male') return served;
  return detail?.media_assets?.[0]?.presentation === 'female' ? 'female' : 'male';
}

/** Loads an exercise and its media. The member can choose between a female and a male demonstrator. */
export function useDemonstrator(slug: string) {
  const [choice, setChoice] = useState<{ slug: string; presentation: MediaPresentation } | null>(null);
  const [position, setPosition] = useState({ of: '', index: 0 });
  const chosen = choice?.slug === slug ? choice.presentation : null;
  const exercise = useExercise(slug, null);
  const wish = useExercise(slug, chosen);
  const inventory = useExerciseMediaInventory(slug);
  // Falls back to the default demonstrator while the chosen one's media are loading, or if they fail to load.
  const detail = wish.data ?? exercise.data;

  const items = detail ? buildExerciseMediaItems(detail) : [];
  const known = inventory.data ?? detail;
  const inventoryItems = known ? buildExerciseMediaItems(known) : [];
  const available = availableMediaPresentations(inventoryItems.length > 0 ? inventoryItems : items);
  // The service may respond with the other demonstrator's media. That demonstrator is then shown as selected.
  const wanted = wish.isLoading ? (chosen ?? 'male') : servedPresentation(detail);
  const shown = available.includes(wanted) ? wanted : (available[0] ?? wanted);

  // Identifies the media on screen. A `position` that was set for other media is ignored.
  const shownMedia = [slug, chosen, ...items.map(({ key }) => key)].join(' ');
  return {
    exercise,
    /** Like `exercise`, but with the media of the demonstrator that the member chose. */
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
