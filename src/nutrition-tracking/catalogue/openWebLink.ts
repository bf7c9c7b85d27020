import { openUrl } from '@/platform/urlOpener';
import { isWebUrl, parseUrl } from '@/session/backendUrl';

/** Allows only web pages: source links are typed by hand or found online, and other schemes could open another app. */
export function isWebLink(link: string): boolean {
  const url = parseUrl(link.trim());
  return url !== null && isWebUrl(url);
}

/** Does nothing if the link isn't a web page or can't be opened. */
export function openWebLink(link: string): void {
  if (isWebLink(link)) openUrl(link.trim()).catch(() => {});
}
