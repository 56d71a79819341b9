/** The text of whatever was thrown. */
export function toErrorMessage(error: unknown): string {
  if (error instanceof Error) return error.message;
  return error === null || error === undefined ? 'unknown_error' : String(error);
}
