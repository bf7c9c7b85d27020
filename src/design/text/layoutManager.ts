export { I18nManager as layoutManager } from 'react-native';
