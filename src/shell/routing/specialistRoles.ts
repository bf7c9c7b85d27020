type RoleFacts = {
  desk: `/${string}`;
  /** The endpoint that says whether the user has the role. */
  accessPath: string;
  title: string;
  subtitle: string;
};

/** The roles that review members' plans, each with its desk, its access check and its menu texts. */
export const specialistRoles = {
  coach: {
    desk: '/coach',
    accessPath: '/api/v1/coach/workout-reviews/access',
    title: 'فضای مربی',
    subtitle: 'بازبینی و مدیریت برنامه‌های تمرینی',
  },
  physician: {
    desk: '/physician',
    accessPath: '/api/v1/nutrition/physician/access',
    title: 'فضای پزشک',
    subtitle: 'بازبینی و مدیریت برنامه‌های تغذیه‌ای',
  },
} as const satisfies Record<string, RoleFacts>;

export type SpecialistRole = keyof typeof specialistRoles;

export const specialistRoleNames = Object.keys(specialistRoles) as SpecialistRole[];

export const isSpecialistRole = (name: unknown): name is SpecialistRole =>
  typeof name === 'string' && Object.hasOwn(specialistRoles, name);

export const isSpecialistDesk = (path: string): boolean =>
  specialistRoleNames.some((role) => specialistRoles[role].desk === path);

export const forEachSpecialistRole = <Value>(valueOf: (role: SpecialistRole) => Value) =>
  Object.fromEntries(specialistRoleNames.map((role) => [role, valueOf(role)])) as Record<SpecialistRole, Value>;
