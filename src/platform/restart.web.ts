export function restartApp(): void {
  window.location.reload();
}

export const isRestarted: Promise<boolean> = Promise.resolve(false);
