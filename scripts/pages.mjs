// Builds the pages for the browser tests, unless they are up to date.
import buildPages from '../e2e/buildPages.mjs';
import { endWith } from './command.mjs';

try {
  buildPages();
} catch (error) {
  endWith(error);
}
