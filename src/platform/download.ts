import { PermissionsAndroid, Platform, type Rationale } from 'react-native';
import ReactNativeBlobUtil from 'react-native-blob-util';

const isAndroid = Platform.OS === 'android';
const DOWNLOADS = '/storage/emulated/0/Download';

export interface Download {
  url: string;
  method?: string;
  headers: Record<string, string>;
  /** With its extension. */
  fileName: string;
  mimeType: string;
  /** Another Android folder than the public downloads; iOS keeps files in the app's documents. */
  androidFolder?: string;
}

export interface SavedFile {
  fileName: string;
  mimeType: string;
  bytes: Uint8Array;
}

function placeOf(fileName: string, androidFolder = DOWNLOADS): string {
  const folder = isAndroid ? androidFolder : ReactNativeBlobUtil.fs.dirs.DocumentDir;
  // The name may come from an address: it must not lead out of the folder.
  return `${folder.replace(/\/+$/, '')}/${fileName.replace(/[/\\]/g, '_')}`;
}

/** Saves an address as a file; `data` is the file's path. Android shows its own notification. */
export async function downloadFile(download: Download): Promise<{ data: string }> {
  const path = placeOf(download.fileName, download.androidFolder);
  const response = await ReactNativeBlobUtil.config({
    path,
    addAndroidDownloads: {
      useDownloadManager: true,
      notification: true,
      mediaScannable: true,
      title: download.fileName,
      path,
      mime: download.mimeType,
    },
  }).fetch((download.method ?? 'GET') as 'GET', download.url, download.headers);
  // Android's download manager reports a failed status itself; elsewhere it must be looked at.
  const { status } = response.info();
  const isFailed = !isAndroid && (status < 200 || status > 299);
  if (isFailed || (await isRefusal(path))) {
    await ReactNativeBlobUtil.fs.unlink(path).catch(() => undefined);
    throw new Error(`The download was answered with status ${status} and no file.`);
  }
  return { data: response.path() || path };
}

const LONGEST_REFUSAL = 10_000;

/** The server refuses a file with a good status and its usual JSON reply in the file's place. */
async function isRefusal(path: string): Promise<boolean> {
  try {
    const { size } = await ReactNativeBlobUtil.fs.stat(path);
    if (size > LONGEST_REFUSAL) return false;
    const reply = JSON.parse(await ReactNativeBlobUtil.fs.readFile(path, 'utf8'));
    return typeof reply?.head === 'object';
  } catch {
    return false;
  }
}

/** Writes a file that the app holds and lists it among Android's downloads. Answers its path. */
export async function saveFile({ fileName, mimeType, bytes }: SavedFile): Promise<string> {
  const path = placeOf(fileName);
  await ReactNativeBlobUtil.fs.writeFile(path, Array.from(bytes), 'ascii');
  if (isAndroid) {
    await ReactNativeBlobUtil.android.addCompleteDownload({
      title: fileName,
      description: 'File downloaded.',
      mime: mimeType,
      path,
      showNotification: true,
    });
  }
  return path;
}

/** Opens a saved file in the iOS document viewer; Android opens files from its notification. */
export async function openDocument(path: string): Promise<void> {
  if (!isAndroid) await ReactNativeBlobUtil.ios.openDocument(path);
}

const WRITE = PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE;
const needsPermission = () => isAndroid && Number(Platform.Version) < 33;

/** Whether files can be written to the downloads folder without asking the user. */
export const hasStoragePermission = async (): Promise<boolean> =>
  !needsPermission() || PermissionsAndroid.check(WRITE);

export const requestStoragePermission = async (texts: Rationale): Promise<boolean> =>
  !needsPermission() ||
  (await PermissionsAndroid.request(WRITE, texts)) === PermissionsAndroid.RESULTS.GRANTED;
