/** Tests use the browser's version, which has no push service. */
export { type DevicePushToken, type NotificationTap, pushNotifications } from '../pushNotifications.web';
