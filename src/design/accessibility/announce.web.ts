const TIME_TO_NOTICE = 100;
const TIME_TO_READ = 1000;

let speaker: HTMLElement | null = null;

/** Adds the message to a hidden live region, after a delay: browsers only announce changes to an existing region. */
export function announce(message: string): void {
  const region = (speaker ??= createSpeaker());
  const line = document.createElement('div');
  line.textContent = message;
  setTimeout(() => region.append(line), TIME_TO_NOTICE);
  // Removed again, so that screen readers don't find the message at the end of the page.
  setTimeout(() => line.remove(), TIME_TO_NOTICE + TIME_TO_READ);
}

function createSpeaker() {
  const element = document.createElement('div');
  element.setAttribute('role', 'status');
  element.style.cssText = 'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  document.body.append(element);
  return element;
}
