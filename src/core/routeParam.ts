/** A parameter that occurs more than once in the URL arrives as an array. */
export type RouteParam = string | string[] | undefined;

export const firstRouteParam = (param: RouteParam): string => (Array.isArray(param) ? param[0] : param) ?? '';
