/** A parameter that the address repeats arrives as a list. */
export type RouteParam = string | string[] | undefined;

export const firstRouteParam = (param: RouteParam): string => (Array.isArray(param) ? param[0] : param) ?? '';
