/** After the task that asks for it: a press shows what it does before its requests take the processor. */
export async function send(url: string, init: RequestInit) {
  if (document.visibilityState === 'visible') await new Promise((resolve) => setTimeout(resolve));
  return fetch(url, init);
}
