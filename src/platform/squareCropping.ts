/*
 * Shows a square part of a picture on a canvas, lets the user move it by dragging or with the
 * arrow keys and resize it with a slider, and encodes it on confirmation. The shared state is
 * `side`, `left` and `top`, measured in pixels of the source picture, not of the screen. Every
 * change of position goes through `show`, which keeps the square inside the picture and redraws.
 * The preview and the result use the same `draw`, so they show the same part.
 */
import { contextOf, createCanvas, encode } from './canvas';
import { askInDialog, element } from './pageDialog';

const STAGE = 640;
const LARGEST_SIDE = 2048;
const SMALLEST_SIDE = 128;
const STEP = 0.05;

/** A dialog for cropping a picture to a square in the browser; resolves to null if the user cancels. */
export function cropToSquare(picture: ImageBitmap, type: string): Promise<Blob | null> {
  const shorter = Math.min(picture.width, picture.height);
  // Starts with the largest centred square: a 1500 × 1000 picture gives side 1000, left 250 and
  // top 0.
  let side = shorter;
  let left = (picture.width - side) / 2;
  let top = (picture.height - side) / 2;

  const stage = createCanvas(STAGE, STAGE);
  stage.style.cssText = 'width:100%;aspect-ratio:1;border-radius:16px;touch-action:none;cursor:grab';
  stage.tabIndex = 0;
  stage.setAttribute('role', 'img');
  stage.setAttribute('aria-label', 'بخش انتخاب‌شده از عکس؛ با کلیدهای جهت جابه‌جا می‌شود.');
  const zoom = element('input', 'width:100%;min-height:32px;accent-color:#50dfce');
  Object.assign(zoom, { type: 'range', min: '1', step: 'any', value: '1' });
  // The zoom stops where the square would get smaller than SMALLEST_SIDE, and at 4 at the latest.
  // A shorter side of 320 allows 2.5, one of 1000 allows 4, and one of 100 allows only 1.
  zoom.max = String(Math.max(1, Math.min(4, shorter / SMALLEST_SIDE)));
  const zoomLabel = element('label', 'display:grid', 'بزرگ‌نمایی');
  zoomLabel.append(zoom);

  const draw = (canvas: HTMLCanvasElement) =>
    contextOf(canvas).drawImage(picture, left, top, side, side, 0, 0, canvas.width, canvas.height);
  function show(newLeft: number, newTop: number) {
    left = Math.max(0, Math.min(picture.width - side, newLeft));
    top = Math.max(0, Math.min(picture.height - side, newTop));
    draw(stage);
  }

  zoom.addEventListener('input', () => {
    const before = side;
    side = shorter / Number(zoom.value);
    // Moves the corner by half the change, so the centre stays put. At zoom 2, a side of 1000
    // becomes 500 and a left of 250 becomes 500: the centre is still at 750. Near an edge, `show`
    // may shift it when zooming out.
    show(left + (before - side) / 2, top + (before - side) / 2);
  });
  let finger = { x: 0, y: 0 };
  stage.addEventListener('pointerdown', (event) => {
    stage.setPointerCapture(event.pointerId);
    finger = event;
  });
  stage.addEventListener('pointermove', (event) => {
    // Without capture the pointer is only hovering, not dragging.
    if (!stage.hasPointerCapture(event.pointerId)) return;
    // Converts screen pixels to picture pixels: a side of 1000 on a stage 400 wide gives 2.5. The
    // square moves against the finger, so the picture seems to follow it.
    const perPixel = side / stage.clientWidth;
    show(left - (event.x - finger.x) * perPixel, top - (event.y - finger.y) * perPixel);
    finger = event;
  });
  stage.addEventListener('keydown', (event) => {
    const direction = { ArrowLeft: [-1, 0], ArrowRight: [1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] }[event.key];
    if (!direction) return;
    // Keeps the arrow keys from scrolling the page; other keys have returned above and keep their
    // effect.
    event.preventDefault();
    show(left + direction[0]! * side * STEP, top + direction[1]! * side * STEP);
  });

  draw(stage);
  return askInDialog({
    title: 'بخش مربعی عکس را انتخاب کن',
    content: [stage, zoomLabel],
    confirm: {
      label: 'انتخاب',
      answer() {
        // Large squares are scaled down to LARGEST_SIDE, while small ones keep their own size and
        // aren't enlarged.
        const length = Math.round(Math.min(side, LARGEST_SIDE));
        const result = createCanvas(length, length);
        draw(result);
        return encode(result, type, 0.9);
      },
    },
    cancel: 'انصراف',
  });
}
