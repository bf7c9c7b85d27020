import { askInDialog } from './pageDialog';

export async function openUrl(url: string): Promise<void> {
  const { protocol } = new URL(url, window.location.href);
  // Phone, mail and text message links open another program; a new tab would stay empty.
  if (['tel:', 'mailto:', 'sms:'].includes(protocol)) return window.location.assign(url);
  if (!['http:', 'https:', 'blob:'].includes(protocol)) throw new Error('A browser cannot open this kind of address.');
  if (openTab(url)) return;
  // If a file took long to load, the browser blocks the new tab. A dialog asks for another click.
  const isOpen = protocol === 'blob:' && (await offerFile(url));
  if (isOpen === false) throw new Error('The browser did not open a new tab.');
}

function openTab(url: string): boolean {
  const tab = window.open(url, '_blank');
  if (tab) tab.opener = null;
  return tab !== null;
}

/** Resolves to null if the user closes the dialog. */
function offerFile(url: string): Promise<boolean | null> {
  return askInDialog({
    title: 'فایل آماده است',
    content: [],
    confirm: { label: 'باز کردن', answer: () => openTab(url) },
    cancel: 'بستن',
  });
}

export async function openSystemSettings(): Promise<void> {
  throw new Error('A browser page cannot open the system settings.');
}
