import { PermissionsAndroid, Platform, type Rationale } from 'react-native';
import ReactNativeBlobUtil from 'react-native-blob-util';
import { refusalOf } from './refusal';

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

const { fs } = ReactNativeBlobUtil;

/** Signs that lead out of a folder, that Android refuses in names or reads as part of an address. */
const UNFIT_FOR_NAMES = /["#%*/:<>?\\|]/g;

function placeOf(fileName: string, androidFolder = DOWNLOADS): string {
  const folder = isAndroid ? androidFolder : fs.dirs.DocumentDir;
  return `${folder.replace(/\/+$/, '')}/${fileName.replace(UNFIT_FOR_NAMES, '_')}`;
}

/** Android's download manager gives a file another name when its own is taken, and tells nobody. */
async function findFreePlace(path: string): Promise<string> {
  const [, stem, extension = ''] = /^(.*?)(\.[^./]*)?$/.exec(path) ?? [path, path];
  let free = path;
  for (let copy = 1; await fs.exists(free); copy += 1) free = `${stem} (${copy})${extension}`;
  return free;
}

/** The download manager would end the app over an address or a folder that it does not take. */
async function refuseUnfit({ url }: Download): Promise<void> {
  if (!/^https?:/i.test(url)) throw new Error('Only web addresses can be downloaded.');
  const isOldAndroid = isAndroid && Number(Platform.Version) < 29;
  if (isOldAndroid && !(await PermissionsAndroid.check(WRITE))) {
    throw new Error('The user has not allowed the app to write to the storage.');
  }
}

/** Saves an address as a file; `data` is the file's path. Android shows its own notification. */
export async function downloadFile(download: Download): Promise<{ data: string }> {
  await refuseUnfit(download);
  const place = placeOf(download.fileName, download.androidFolder);
  const path = isAndroid ? await findFreePlace(place) : `${fs.dirs.CacheDir}/${Date.now()}`;
  const discard = () => fs.unlink(path).catch(() => undefined);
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
  })
    .fetch((download.method ?? 'GET') as 'GET', download.url, download.headers)
    .catch(async () => {
      await discard();
      // Each system says it in its own words, and the text is shown to the user. Android waits for a
      // connection, so that what fails there is the server.
      throw new Error(isAndroid ? refusalOf() : 'Network request failed');
    });
  // Android's download manager reports a failed status itself; elsewhere it must be looked at.
  const { status } = response.info();
  const isFailed = !isAndroid && (status < 200 || status > 299);
  const refusal = await readRefusal(path);
  if (isFailed || refusal !== undefined) {
    await discard();
    throw new Error(refusal ?? refusalOf());
  }
  if (isAndroid) return { data: path };
  // An earlier file of this name gives way only now that the new one is complete.
  await fs.unlink(place).catch(() => undefined);
  await fs.mv(path, place);
  return { data: place };
}

const LONGEST_REFUSAL = 100_000;

/**
 * The server refuses a file with a good status and its usual JSON reply, or a page, in the file's
 * place. Answers what the reply says; nothing for a file.
 */
async function readRefusal(path: string): Promise<string | undefined> {
  try {
    const { size } = await fs.stat(path);
    if (size > LONGEST_REFUSAL) return undefined;
    const text: string = await fs.readFile(path, 'utf8');
    if (text.trimStart().startsWith('<')) return refusalOf();
    const reply = JSON.parse(text);
    return reply?.head && refusalOf(reply);
  } catch {
    return undefined;
  }
}

function toBase64(bytes: Uint8Array): string {
  const step = 8192;
  let text = '';
  for (let i = 0; i < bytes.length; i += step) {
    text += String.fromCharCode(...bytes.subarray(i, i + step));
  }
  return btoa(text);
}

/** Writes a file that the app holds and lists it among Android's downloads. Answers its path. */
export async function saveFile({ fileName, mimeType, bytes }: SavedFile): Promise<string> {
  const path = placeOf(fileName);
  // As a list of numbers the bytes would cross over one by one, and iOS may cut those above 127.
  await fs.writeFile(path, toBase64(bytes), 'base64');
  if (isAndroid) {
    await ReactNativeBlobUtil.android
      .addCompleteDownload({
        title: fileName,
        description: 'File downloaded.',
        mime: mimeType,
        path,
        showNotification: true,
      })
      // The file is there, listed or not.
      .catch(() => undefined);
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

const REASON: Rationale = {
  title: 'Solvantra Ziruzav needs storage permission',
  message: 'To download files on your phone, you need to give Solvantra storage permissions',
  buttonNeutral: 'Not Now',
  buttonNegative: 'Cancel',
  buttonPositive: 'Allow',
};

/** Asks the user, where the system wants that. */
export const requestStoragePermission = async (): Promise<boolean> =>
  !needsPermission() ||
  (await PermissionsAndroid.request(WRITE, REASON)) === PermissionsAndroid.RESULTS.GRANTED;
