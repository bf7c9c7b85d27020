import { type LineDrawingProps } from './LineDrawing';

/** Plain SVG elements, so that the first screen in a browser doesn't load `react-native-svg`. */
export const LineDrawing = ({ color, path, size, strokeWidth }: LineDrawingProps) => (
  <svg width={size} height={size} viewBox="0 0 24 24" fill="none" style={{ display: 'block' }}>
    <path d={path} stroke={String(color)} strokeWidth={strokeWidth} strokeLinecap="round" strokeLinejoin="round" />
  </svg>
);
