/** Whether the same request may succeed when it is sent again. */
export function isRetryableStatus(status: number): boolean {
  return status >= 500 || [408, 425, 429].includes(status);
}
