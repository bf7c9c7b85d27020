// Builds what the browser tests open, unless it is there already.
import buildPages from '../e2e/buildPages.mjs';
import { endWith } from './command.mjs';

try {
  buildPages();
} catch (error) {
  endWith(error);
}
