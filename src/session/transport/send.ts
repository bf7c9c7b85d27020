/**
 * Hands the request to `fetch` at once, with its arguments unchanged.
 */
export const send = (url: string, init: RequestInit) => fetch(url, init);
