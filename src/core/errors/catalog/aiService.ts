import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** Errors of the AI service, its models and the AI agent. Some occur while an administrator signs the agent in. */
export const aiServiceErrors = {
  agent_network_unavailable: {
    title: { fa: 'ارتباط اینترنتی در دسترس نیست', en: 'International internet is unavailable' },
    message: { fa: 'اینترنت بین‌الملل در دسترس نیست', en: 'International internet is unavailable' },
    action: { fa: 'تلاش دوباره', en: 'Try again' },
  },
  AI_CONFIGURATION_INVALID: {
    title: { fa: 'تنظیمات هوش مصنوعی درست نیست', en: 'AI settings are not valid' },
    message: {
      fa: 'با این تنظیمات نمی‌توان به هوش مصنوعی وصل شد. مدل و نشانی سرویس را بررسی و دوباره ذخیره کنید.',
      en: 'The AI cannot be reached with these settings. Check the model and the service address, then save again.',
    },
  },
  AI_CREDENTIAL_STORAGE_ERROR: {
    title: { fa: 'کلید هوش مصنوعی ذخیره نشد', en: 'AI key was not saved' },
    message: {
      fa: 'نتوانستیم کلید را در جای امن نگه داریم، پس آن را ذخیره نکردیم. کمی بعد دوباره کلید را وارد کنید.',
      en: 'We could not put the key in safe keeping, so it was not saved. Enter it again later.',
    },
  },
  AGENT_SERVICE_NOT_CONFIGURED: {
    title: { fa: 'سرویس Agent راه‌اندازی نشده است', en: 'Agent service is not set up' },
    message: {
      fa: 'برای این کار هنوز سرویس Agent تنظیم نشده است. مدیر سامانه باید نشانی و دسترسی آن را وارد کند.',
      en: 'The agent service behind this has not been configured yet. An administrator has to enter its address and access.',
    },
  },
  AGENT_SERVICE_UNAVAILABLE: {
    title: { fa: 'سرویس Agent پاسخ نمی‌دهد', en: 'Agent service is not answering' },
    message: {
      fa: 'سرویس Agent موقتاً از دسترس خارج شده است. چند دقیقه دیگر دوباره امتحان کنید.',
      en: 'The agent service is out of reach for the moment. Try again in a few minutes.',
    },
  },
  not_configured: {
    title: { fa: 'هوش مصنوعی هنوز آماده نیست', en: 'AI is not ready yet' },
    message: {
      fa: 'سرویس هوش مصنوعی هنوز راه‌اندازی نشده است. تا آن زمان می‌توانید از بقیه بخش‌ها استفاده کنید.',
      en: 'The AI service has not been set up yet. Everything else works in the meantime.',
    },
  },
  timeout: {
    title: { fa: 'پاسخ هوش مصنوعی طول کشید', en: 'AI took too long' },
    message: {
      fa: 'هوش مصنوعی در زمان تعیین‌شده جواب نداد. کمی صبر کنید و دوباره بفرستید.',
      en: 'The AI did not answer in the time allowed. Try again in a moment.',
    },
  },
  connection_failure: {
    title: { fa: 'ارتباط با سرویس هوش مصنوعی برقرار نشد', en: 'AI service connection failed' },
    message: {
      fa: 'ارتباط با سرویس هوش مصنوعی برقرار نشد. دوباره تلاش کنید.',
      en: 'The AI service could not be reached. Try again.',
    },
  },
  unauthorized: {
    title: { fa: 'کلید هوش مصنوعی پذیرفته نشد', en: 'AI key was refused' },
    message: {
      fa: 'سرویس هوش مصنوعی کلید کروانتا را نپذیرفت. مدیر سامانه باید کلید تازه‌ای ثبت کند.',
      en: "The AI service refused Korvanta's key. An administrator has to enter a new one.",
    },
  },
  rate_limited: {
    title: { fa: 'ظرفیت هوش مصنوعی پر است', en: 'AI is at capacity' },
    message: {
      fa: 'درخواست‌های هوش مصنوعی فعلاً به سقف رسیده است. چند دقیقه دیگر دوباره بفرستید.',
      en: 'The AI has reached its limit for now. Send your request again in a few minutes.',
    },
  },
  provider_unavailable: {
    title: { fa: 'سرویس هوش مصنوعی در دسترس نیست', en: 'AI service is unavailable' },
    message: {
      fa: 'شرکت ارائه‌دهنده هوش مصنوعی موقتاً سرویس نمی‌دهد. کمی بعد دوباره تلاش کنید.',
      en: 'The company that provides the AI has a temporary outage. Try again later.',
    },
  },
  invalid_request: {
    title: { fa: 'هوش مصنوعی درخواست را نپذیرفت', en: 'AI did not accept the request' },
    message: {
      fa: 'مدل فعلی از پس این نوع درخواست برنمی‌آید. مدیر سامانه باید مدل یا تنظیمات آن را تغییر دهد.',
      en: 'The current model cannot handle this kind of request. An administrator has to change the model or its settings.',
    },
  },
  malformed_response: {
    title: { fa: 'پاسخ هوش مصنوعی خوانا نبود', en: 'AI answer was unreadable' },
    message: {
      fa: 'جوابی رسید ولی قابل خواندن نبود. یک بار دیگر بفرستید.',
      en: 'An answer came back but could not be read. Send it once more.',
    },
  },
  invalid_output: {
    title: { fa: 'نتیجه هوش مصنوعی قابل استفاده نبود', en: 'AI result was not usable' },
    message: {
      fa: 'نتیجه هوش مصنوعی به کیفیت لازم نرسید و نمایش داده نمی‌شود. دوباره تلاش کنید.',
      en: 'The AI gave a result that did not pass our checks, so we are not showing it. Try again.',
    },
  },
  refusal: {
    title: { fa: 'هوش مصنوعی این مورد را بررسی نکرد', en: 'AI declined this request' },
    message: {
      fa: 'هوش مصنوعی از بررسی این عکس یا متن خودداری کرد. عکس یا متن دیگری بفرستید.',
      en: 'The AI declined to look at this photo or text. Send a different one.',
    },
  },
  model_not_found: {
    title: { fa: 'مدل هوش مصنوعی پیدا نشد', en: 'AI model not found' },
    message: {
      fa: 'مدل انتخاب‌شده دیگر ارائه نمی‌شود. مدیر سامانه باید از تنظیمات، مدل دیگری انتخاب کند.',
      en: 'The selected model is no longer offered. An administrator has to choose another one in the settings.',
    },
  },
  location_unsupported: {
    title: { fa: 'هوش مصنوعی در این منطقه ارائه نمی‌شود', en: 'AI is not offered in this region' },
    message: {
      fa: 'ارائه‌دهنده هوش مصنوعی از محل سرور ما درخواست نمی‌پذیرد. مدیر سامانه باید مسیر اتصال را تغییر دهد.',
      en: 'The AI provider does not accept requests from where our server is. An administrator has to change the connection.',
    },
  },
  auth_in_progress: {
    title: { fa: 'ورود Agent در جریان است', en: 'Agent sign-in is under way' },
    message: {
      fa: 'یک نفر پیش از این ورود Agent را شروع کرده است. همان را تمام یا لغو کنید.',
      en: 'Someone has already started signing the agent in. Finish that sign-in or cancel it.',
    },
  },
  auth_session_not_found: {
    title: { fa: 'نشست ورود Agent پیدا نشد', en: 'Agent sign-in not found' },
    message: {
      fa: 'نشست ورود Agent دیگر باز نیست. ورود را از نو شروع کنید.',
      en: 'The agent sign-in is no longer open. Start it again.',
    },
  },
  auth_session_expired: {
    title: { fa: 'مهلت ورود Agent گذشت', en: 'Agent sign-in timed out' },
    message: {
      fa: 'ورود Agent به‌موقع کامل نشد و نشست آن بسته شد. دوباره شروع کنید.',
      en: 'The agent was not signed in within the time allowed and the session closed. Start again.',
    },
  },
  auth_input_not_expected: {
    title: { fa: 'فعلاً کدی لازم نیست', en: 'No code is needed now' },
    message: {
      fa: 'Agent در این مرحله منتظر کد یا پاسخی نیست. صبر کنید تا گام بعدی نمایش داده شود.',
      en: 'The agent is not waiting for a code or an answer at this stage. Wait until the next step appears.',
    },
  },
  auth_input_invalid: {
    title: { fa: 'کد ورود Agent درست نیست', en: 'Agent sign-in code is wrong' },
    message: {
      fa: 'کدی که وارد کردید پذیرفته نشد. آن را کامل و بدون فاصله از صفحه ورود بردارید.',
      en: 'The code you entered was not accepted. Copy all of it from the sign-in page, without spaces.',
    },
  },
  auth_unavailable: {
    title: { fa: 'ورود Agent ممکن نیست', en: 'Agent sign-in is unavailable' },
    message: {
      fa: 'در حال حاضر نمی‌توان Agent را از اینجا وارد حساب کرد. کمی بعد دوباره سر بزنید.',
      en: 'The agent cannot be signed in from here at the moment. Come back later.',
    },
  },
  auth_manual_only: {
    title: { fa: 'ورود Agent دستی است', en: 'Agent needs a manual sign-in' },
    message: {
      fa: 'این Agent فقط روی خود سرور وارد حساب می‌شود. از مسئول سرور بخواهید ورود را انجام دهد.',
      en: 'This agent can be signed in only on the server itself. Ask whoever runs the server to do it.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
