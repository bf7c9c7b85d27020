import { useQueryClient } from '@tanstack/react-query';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { type Write } from '@/shell/queries/useWrite';
import { useCheckedWrite } from '@/shell/queries/useCheckedWrite';
import { resolveAdminNutritionError } from './AdminNutritionErrorNotice';

function tell(error: unknown) {
  const technicalDetails = resolveAdminNutritionError(error);
  return { message: technicalDetails.message, technicalDetails };
}

/** A write to the food catalogue. Removes cached food lists, because `staleTime: 'static'` would never refetch them. */
export function useCatalogueWrite<Input = void, Reply = unknown, Before = unknown>(
  writeFor: (input: Input) => Write<Reply, Before> | string,
  subject?: string,
) {
  const queryClient = useQueryClient();
  return useCheckedWrite<Input, Reply, Before>(
    (input) => {
      const write = writeFor(input);
      if (typeof write === 'string') return write;
      return {
        ...write,
        onDone(reply, caller) {
          queryClient.removeQueries({ queryKey: nutritionKeys.everyFoodCatalogue(), type: 'inactive' });
          write.onDone?.(reply, caller);
        },
      };
    },
    { subject, tell },
  );
}
