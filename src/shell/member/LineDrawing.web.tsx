import { type LineDrawingProps } from './LineDrawing';

/** The browser draws by itself, so that its first screen does without the drawing library. */
export const LineDrawing = ({ color, path, size, strokeWidth }: LineDrawingProps) => (
  <svg width={size} height={size} viewBox="0 0 24 24" fill="none" style={{ display: 'block' }}>
    <path d={path} stroke={String(color)} strokeWidth={strokeWidth} strokeLinecap="round" strokeLinejoin="round" />
  </svg>
);
