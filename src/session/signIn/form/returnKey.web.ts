/** In the browser, Enter submits the form from any of its fields, which keeps the focus. */
export const returnKey = () => ({ blurOnSubmit: false });
