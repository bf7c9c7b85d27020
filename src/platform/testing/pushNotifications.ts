/** A phone without a push service, as the browser is. */
export { type DevicePushToken, type NotificationTap, pushNotifications } from '../pushNotifications.web';
