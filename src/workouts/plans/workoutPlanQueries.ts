import { useMutation, useQueryClient } from '@tanstack/react-query';
import { untilGone, writeOnce } from '@/core/errors/lostAnswers';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { type SessionDownload, type SessionRequest, type SessionUpload } from '@/session/transport/nativeTransport';
import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { profileKeys, programTimelineKeys, workoutKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { WorkoutPlanPdfStore } from '../tools/WorkoutPlanPdfStore';
import { createWorkoutPlanApi } from './workoutPlanApi';
import { type WorkoutPlan } from './workoutPlanRecords';

const createPlans = (request: SessionRequest, _upload: SessionUpload, download: SessionDownload) =>
  createWorkoutPlanApi(request, download);

export const useWorkoutPlanApi = () => useApi(createPlans);

export function useActiveWorkoutPlan() {
  const api = useWorkoutPlanApi();
  return useQuery({ queryKey: workoutKeys.plan('active'), queryFn: api.getActive });
}

export function useWorkoutPlanHistory({ enabled = true } = {}) {
  const api = useWorkoutPlanApi();
  return useQuery({ queryKey: workoutKeys.plans(), queryFn: api.getHistory, enabled });
}

/** A plan by its id; `place` names it in the cache as long as there is none. */
export function useWorkoutPlan(planId: string | null, place: 'pending' | 'selected') {
  const api = useWorkoutPlanApi();
  return useQuery({
    queryKey: workoutKeys.plan(planId ?? place),
    queryFn: () => api.get(planId ?? ''),
    enabled: planId !== null,
  });
}

export function useTrainingProfile() {
  const api = useApi(createProfileApi);
  return useQuery({ queryKey: profileKeys.current(), queryFn: api.getProfile });
}

export function useSaveGenerationMethod() {
  const api = useApi(createProfileApi);
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: (method: string) =>
      writeOnce(
        () => api.updateProfile({ workout_generation_method: method }),
        api.getProfile,
        (profile) => profile?.workout_generation_method === method,
      ),
    onSuccess: async (profile, method) => {
      await queryClient.cancelQueries({ queryKey: profileKeys.current() });
      const saved = profile && {
        ...profile,
        workout_generation_method: profile.workout_generation_method ?? method,
      };
      queryClient.setQueryData(profileKeys.current(), saved);
    },
  });
}

/** The answer of a generation that brought no plan to train by. */
export class FailedPlanError extends Error {
  override readonly name = 'FailedPlanError';
}

export function useGenerateWorkoutPlan() {
  const api = useWorkoutPlanApi();
  const queryClient = useQueryClient();
  const refresh = () =>
    Promise.all(
      [workoutKeys.plan('active'), workoutKeys.plans(), programTimelineKeys.all].map((queryKey) =>
        queryClient.invalidateQueries({ queryKey }),
      ),
    );
  return useMutation({
    mutationFn: async () => {
      const known = queryClient.getQueryData<WorkoutPlan[]>(workoutKeys.plans());
      const readNew = async () => {
        const made = (await api.getHistory()).find(({ id }) => known?.every((plan) => plan.id !== id));
        return made ? { plan: await api.get(made.id), notice_code: null } : null;
      };
      const result = await writeOnce(api.generate, readNew, Boolean);
      if (!result || result.plan.status === 'failed') throw new FailedPlanError('The generated plan is a failed one');
      return result;
    },
    onSuccess: async ({ plan }) => {
      const isActive = plan.status === 'active';
      queryClient.setQueryData(workoutKeys.plan(plan.id), plan);
      // An earlier plan stays active while a new one waits for the coach.
      queryClient.setQueryData(workoutKeys.plan(isActive ? 'active' : 'pending'), plan);
      await refresh();
    },
    onError: () => void refresh(),
  });
}

export function useDeleteWorkoutPlan() {
  const api = useWorkoutPlanApi();
  const queryClient = useQueryClient();
  const userId = useMobileAuth().user?.id ?? '';
  return useMutation({
    mutationKey: ['workout-plan-deletion'],
    mutationFn: ({ id }: WorkoutPlan) => untilGone(api.deletePlan(id)),
    onSuccess: async (_, { id }) => {
      // What could not be removed now goes when its user signs out.
      new WorkoutPlanPdfStore(userId).remove(id).catch(() => undefined);
      await queryClient.cancelQueries({ queryKey: workoutKeys.plans() });
      queryClient.setQueryData<WorkoutPlan[]>(workoutKeys.plans(), (plans) => plans?.filter((plan) => plan.id !== id));
      queryClient.removeQueries({ queryKey: workoutKeys.plan(id), exact: true });
      await Promise.all(
        [workoutKeys.plans(), workoutKeys.plan('active'), programTimelineKeys.all].map((queryKey) =>
          queryClient.invalidateQueries({ queryKey }),
        ),
      );
    },
  });
}
