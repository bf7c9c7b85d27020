/** In the browser, Enter submits the form from any field, and the field keeps the focus. */
export const returnKey = () => ({ blurOnSubmit: false });
