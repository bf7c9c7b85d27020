// The core passes these names on.
export {};
