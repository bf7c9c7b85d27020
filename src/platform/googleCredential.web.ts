import { type GoogleAccountService } from './googleCredential.types';
import { element } from './pageDialog';

type GoogleAccount = { name: string; email: string; id_token: string };

/** The web preview has no Google sign-in; a simple dialog offers the sample service's accounts instead. */
export const GoogleOneTapSignIn: GoogleAccountService = {
  configure: () => undefined,
  checkPlayServices: async () => undefined,
  signIn: async () => ({ type: 'noSavedCredentialFound' }),
  createAccount: async () => ({ type: 'noSavedCredentialFound' }),
  async presentExplicitSignIn() {
    const idToken = await chooseAccount(await loadAccounts());
    return idToken ? { type: 'success', data: { idToken } } : { type: 'cancelled' };
  },
};

async function loadAccounts(): Promise<GoogleAccount[]> {
  const reply = await fetch('/sample/google-accounts');
  if (!reply.ok) throw new Error('The sample service offers no Google accounts.');
  const { accounts } = (await reply.json()) as { accounts: GoogleAccount[] };
  return accounts;
}

/** Resolves to the chosen account's ID token, or to an empty string if the dialog is closed. */
function chooseAccount(accounts: GoogleAccount[]): Promise<string> {
  const dialog = element(
    'dialog',
    'background:#fff;border:0;border-radius:16px;padding:24px;width:min(340px,calc(100vw - 80px))',
  );
  const choices = element('form', 'display:grid;gap:8px;font:16px Vazirmatn,sans-serif;color:#1f1f1f');
  dialog.dir = 'rtl';
  dialog.lang = 'fa';
  dialog.setAttribute('aria-label', 'انتخاب حساب گوگل');
  // In a form with `method="dialog"`, a button closes the dialog and sets `returnValue` to the button's value.
  choices.method = 'dialog';
  choices.append(
    element('strong', 'font-size:18px;padding-bottom:8px', 'انتخاب حساب گوگل'),
    ...accounts.map(({ name, email, id_token }) => choice(id_token, name, email)),
    choice('', 'انصراف'),
  );
  dialog.append(choices);
  document.body.append(dialog);
  dialog.showModal();
  return new Promise((resolve) => {
    dialog.addEventListener('close', () => {
      dialog.remove();
      resolve(dialog.returnValue);
    });
  });
}

function choice(value: string, label: string, detail = '') {
  const button = element(
    'button',
    'display:grid;min-height:48px;padding:8px 12px;align-items:center;text-align:start;font:inherit;color:inherit;' +
      'background:#fff;border:1px solid #c4c7c5;border-radius:12px;cursor:pointer',
    label,
  );
  button.value = value;
  if (detail) button.append(element('small', 'color:#5f6368', detail));
  return button;
}
