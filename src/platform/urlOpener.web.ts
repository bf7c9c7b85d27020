export async function openUrl(url: string): Promise<void> {
  const { protocol } = new URL(url, window.location.href);
  // Telephone and mail links start another program; a new tab for them would stay empty.
  if (['tel:', 'mailto:', 'sms:'].includes(protocol)) return window.location.assign(url);
  if (!['http:', 'https:', 'blob:'].includes(protocol)) throw new Error('A browser cannot open this kind of address.');
  const tab = window.open(url, '_blank');
  if (!tab) throw new Error('The browser did not open a new tab.');
  tab.opener = null;
}

export async function openSystemSettings(): Promise<void> {
  throw new Error('A browser page cannot open the system settings.');
}
