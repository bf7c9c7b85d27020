/** Sends in a later task, so that a press shows its effect before its requests occupy the processor. */
export async function send(url: string, init: RequestInit) {
  if (document.visibilityState === 'visible') await new Promise((resolve) => setTimeout(resolve));
  return fetch(url, init);
}
