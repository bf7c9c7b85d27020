import { askInDialog } from './pageDialog';

export async function openUrl(url: string): Promise<void> {
  const { protocol } = new URL(url, window.location.href);
  // Telephone and mail links start another program; a new tab for them would stay empty.
  if (['tel:', 'mailto:', 'sms:'].includes(protocol)) return window.location.assign(url);
  if (!['http:', 'https:', 'blob:'].includes(protocol)) throw new Error('A browser cannot open this kind of address.');
  if (openTab(url)) return;
  // Some seconds after a press the browser refuses a new tab. A file that took so long to come waits for another press.
  const isOpen = protocol === 'blob:' && (await offerFile(url));
  if (isOpen === false) throw new Error('The browser did not open a new tab.');
}

function openTab(url: string): boolean {
  const tab = window.open(url, '_blank');
  if (tab) tab.opener = null;
  return tab !== null;
}

/** Null when it is not wanted any more. */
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
