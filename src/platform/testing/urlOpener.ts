/**
 * Records the calls and resolves without opening anything.
 */
export const openUrl = jest.fn(async (_url: string): Promise<void> => {});
export const openSystemSettings = jest.fn(async (): Promise<void> => {});
