let speaker: HTMLElement | null = null;

/** Browsers read out what changes inside a live region, also in one that nobody sees. */
export function announce(message: string): void {
  speaker ??= createSpeaker();
  const line = document.createElement('div');
  line.textContent = message;
  // A line of its own each time, so that the same message is heard twice.
  speaker.replaceChildren(line);
}

function createSpeaker() {
  const element = document.createElement('div');
  element.setAttribute('role', 'status');
  element.style.cssText = 'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  document.body.append(element);
  return element;
}
