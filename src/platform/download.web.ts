import type { Download, SavedFile } from './download';
import { refusalOf } from './refusal';

function offer(blob: Blob, fileName: string): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(blob);
  link.download = fileName;
  link.click();
  // The browser reads the address after the click has been handled.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
}

/** Each browser says it in its own words, and the text is shown to the user. */
const failLost = (): never => {
  throw new Error('Network request failed');
};

export async function downloadFile(download: Download): Promise<{ data: string }> {
  const response = await fetch(download.url, {
    method: download.method ?? 'GET',
    headers: download.headers,
  }).catch(failLost);
  // The server refuses a file with a good status and its usual JSON reply, or a page, in its place.
  const type = response.headers.get('content-type') ?? '';
  if (!response.ok || /json|html/.test(type)) {
    const reply = type.includes('json') ? await response.json().catch(() => undefined) : undefined;
    throw new Error(refusalOf(reply));
  }
  offer(await response.blob().catch(failLost), download.fileName);
  return { data: download.fileName };
}

export async function saveFile({ fileName, mimeType, bytes }: SavedFile): Promise<string> {
  offer(new Blob([new Uint8Array(bytes)], { type: mimeType }), fileName);
  return fileName;
}

// The browser shows what it has saved.
export const openDocument = async (_path: string): Promise<void> => {};

export const hasStoragePermission = async (): Promise<boolean> => true;

export const requestStoragePermission = async (): Promise<boolean> => true;
