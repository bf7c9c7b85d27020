/**
 * Lets TypeScript accept the LiteRT module factory, and types imported `.wasm`, `.tflite` and
 * `.data` files as Metro's numeric asset ids.
 */
declare module '@litertjs/core/wasm/litert_wasm_compat_internal.js' {
  const ModuleFactory: unknown;
  export default ModuleFactory;
}

// Package files that Metro bundles as assets.
declare module '*.wasm' {
  const asset: number;
  export default asset;
}
declare module '*.tflite' {
  const asset: number;
  export default asset;
}
declare module '*.data' {
  const asset: number;
  export default asset;
}
