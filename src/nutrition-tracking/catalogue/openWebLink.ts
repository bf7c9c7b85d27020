import { openUrl } from '@/platform/urlOpener';
import { isWebUrl, parseUrl } from '@/session/backendUrl';

/** Source links are typed by hand; anything but a web page could open another app. */
export function isWebLink(link: string): boolean {
  const url = parseUrl(link.trim());
  return url !== null && isWebUrl(url);
}

/** Does nothing for any other link, or if the system has no browser. */
export function openWebLink(link: string): void {
  if (isWebLink(link)) openUrl(link.trim()).catch(() => {});
}
