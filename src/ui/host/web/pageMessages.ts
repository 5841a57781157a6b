import { os } from '@/platform/device';
import { openDocument, saveFile } from '@/platform/download';
import { fileStamp, safeFileName } from './fileNames';

/** What a page of the server posts to the app, as JSON text. */
export interface WebPageMessage {
  /** "download" or "showmessage", in any case. */
  eventType?: string;
  /** 100 asks for a sign-in; read only without one of the two types above. */
  eventCode?: number | string;
  message?: string;
  fileType?: string;
  /** The file's bytes as decimal numbers between commas. */
  blob?: string;
  fileName?: string;
}

export interface PageMessageAnswers {
  showToast(text: string): void;
  showLogin(): void;
}

const FAILED = 'Something went wrong';

const KNOWN_TYPES: [extension: string, mimeType: string][] = [
  ['xlsx', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'],
  ['pdf', 'application/pdf'],
  ['csv', 'text/csv'],
];

function fileKind(fileType: string): [extension: string, mimeType: string] {
  const known = KNOWN_TYPES.find(([extension]) => fileType.includes(extension));
  return known ?? [safeFileName(fileType.slice(fileType.lastIndexOf('/') + 1)), fileType];
}

function readBytes(blob: string): Uint8Array | undefined {
  try {
    const numbers: unknown[] = JSON.parse(`[${blob}]`);
    if (!numbers.every((number) => typeof number === 'number')) return undefined;
    return Uint8Array.from(numbers as number[]);
  } catch {
    return undefined;
  }
}

async function fileDownloadFromWebview(
  { fileType, blob, fileName }: WebPageMessage,
  showToast: PageMessageAnswers['showToast'],
): Promise<void> {
  if (!fileType || !blob) {
    showToast(FAILED);
    return;
  }
  showToast('Downloading...');
  const [extension, mimeType] = fileKind(String(fileType));
  const bytes = readBytes(String(blob));
  if (!bytes) {
    showToast(FAILED);
    return;
  }
  const stem = `${safeFileName(fileName) || 'File'}_${fileStamp()}`;
  const name = extension ? `${stem}.${extension}` : stem;
  try {
    const path = await saveFile({ fileName: name, mimeType, bytes });
    if (os === 'ios') await openDocument(path);
    else showToast(`Downloaded: ${name}`);
  } catch {
    showToast(FAILED);
  }
}

/** Does what a page asks for. Messages that the app does not know, or cannot read, are ignored. */
export function answerPageMessage(text: string, answers: PageMessageAnswers): void {
  let message: WebPageMessage | null;
  try {
    message = JSON.parse(text);
  } catch {
    return;
  }
  if (!message || typeof message !== 'object') return;
  const eventType = String(message.eventType ?? '').toLowerCase();
  if (eventType === 'download') {
    void fileDownloadFromWebview(message, answers.showToast);
  } else if (eventType === 'showmessage') {
    if (typeof message.message === 'string') answers.showToast(message.message);
  } else if (Number(message.eventCode) === 100) {
    answers.showLogin();
  }
}
