// Dialogs for the `.web` files.

const BUTTON = 'min-height:48px;padding:0 20px;border-radius:999px;font:inherit;font-weight:700;cursor:pointer;';
const MAIN = `${BUTTON}background:#50dfce;color:#091817;border:0`;
const QUIET = `${BUTTON}background:transparent;color:#e8f4f1;border:1px solid rgba(232,244,241,0.3)`;

type Dialog<Answer> = {
  title: string;
  /**
   * Strings become text nodes, so markup in them isn't interpreted.
   */
  content: (HTMLElement | string)[];
  /** `answer` returns the dialog's result. The cancel button, Escape and Back resolve to null. */
  confirm: { label: string; answer(): Answer | Promise<Answer> };
  cancel: string;
};

/**
 * Shows a modal dialog and waits for the first of three events: closing, cancelling or the
 * confirmed answer. A rejected answer rejects here too, and the dialog is removed in every one of
 * these cases.
 */
export async function askInDialog<Answer>({ title, content, confirm, cancel }: Dialog<Answer>): Promise<Answer | null> {
  const dialog = element(
    'dialog',
    'box-sizing:border-box;width:min(420px,calc(100vw - 32px));max-height:calc(100dvh - 32px);padding:20px;' +
      'border:1px solid rgba(232,244,241,0.12);border-radius:24px;background:#101e1c;color:#e8f4f1;' +
      'font:16px/1.6 Vazirmatn,sans-serif',
  );
  const body = element('div', 'display:grid;gap:16px');
  const buttons = element('div', 'display:flex;flex-wrap:wrap;gap:8px');
  const confirmButton = element('button', `${MAIN};flex:1`, confirm.label);
  const cancelButton = element('button', QUIET, cancel);
  dialog.dir = 'rtl';
  dialog.lang = 'fa';
  dialog.setAttribute('aria-label', title);
  buttons.append(confirmButton, cancelButton);
  body.append(element('strong', 'font-size:18px', title), ...content, buttons);
  dialog.append(body);
  document.body.append(dialog);
  dialog.showModal();
  try {
    return await new Promise<Answer | null>((resolve, reject) => {
      // Escape closes the dialog without a click on either button, so only this event reports it.
      dialog.addEventListener('close', () => resolve(null));
      cancelButton.addEventListener('click', () => resolve(null));
      confirmButton.addEventListener('click', () => {
        // Keeps a second click from calling `answer` again while the first call is pending.
        // Cancelling still works then; the late answer is ignored, because a promise settles only
        // once.
        confirmButton.disabled = true;
        // `answer` may open a new tab only if it is called synchronously in the click handler.
        Promise.resolve(confirm.answer()).then(resolve, reject);
      });
    });
  } finally {
    // This also triggers the `close` listener, but its null comes too late to replace the result.
    dialog.close();
    dialog.remove();
  }
}

/**
 * Setting `textContent` replaces all children, so callers append theirs to the returned element.
 */
export function element<Name extends keyof HTMLElementTagNameMap>(name: Name, style: string, text = '') {
  const created = document.createElement(name);
  created.style.cssText = style;
  created.textContent = text;
  return created;
}
