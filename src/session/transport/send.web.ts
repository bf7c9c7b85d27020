/** Lets the browser show the effect of a press before it prepares the request. */
export async function send(url: string, init: RequestInit) {
  if (document.visibilityState === 'visible') await new Promise((resolve) => setTimeout(resolve));
  return fetch(url, init);
}
