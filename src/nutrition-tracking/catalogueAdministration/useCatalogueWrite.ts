import { useQueryClient } from '@tanstack/react-query';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { type Deed } from '@/shell/queries/useWrite';
import { useCheckedWrite } from '../useCheckedWrite';
import { resolveAdminNutritionError } from './AdminNutritionErrorNotice';

function tell(error: unknown) {
  const technicalDetails = resolveAdminNutritionError(error);
  return { message: technicalDetails.message, technicalDetails };
}

/** Writes to the food catalogue, and removes its inactive lists from the cache: other screens never refetch them. */
export function useCatalogueWrite<Input = void, Reply = unknown, Before = unknown>(
  deedFor: (input: Input) => Deed<Reply, Before> | string,
  subject?: string,
) {
  const queryClient = useQueryClient();
  return useCheckedWrite<Input, Reply, Before>(
    (input) => {
      const deed = deedFor(input);
      if (typeof deed === 'string') return deed;
      return {
        ...deed,
        onDone(reply, place) {
          queryClient.removeQueries({ queryKey: nutritionKeys.everyFoodCatalogue(), type: 'inactive' });
          deed.onDone?.(reply, place);
        },
      };
    },
    { subject, tell },
  );
}
