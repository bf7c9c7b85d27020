/** In the browser Enter submits the form from any of its fields, and the focus stays. */
export const returnKey = () => ({ blurOnSubmit: false });
