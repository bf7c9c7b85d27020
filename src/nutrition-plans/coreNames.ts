// The core passes these names on.
export { foodMeasurementBasisLabel } from './foodMeasurementBasis';
