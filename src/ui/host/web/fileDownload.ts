import { METHOD_GET_HOSTNAME } from '@/core/constants';
import { getCountryList } from '@/core/country';
import { whileSameAsker } from '@/core/load';
import { isOwnUrl } from '@/core/ownHost';
import {
  clearLateCookie,
  getFetchOptions,
  replaceDomainWithTestURL,
  type Token,
} from '@/core/request';
import { store } from '@/core/store';
import { buildUrlQueryString } from '@/core/utils';
import { downloadFile, hasStoragePermission, openDocument } from '@/platform/download';
import { fileNameOf, fileStamp, safeFileName } from './fileNames';

type QueryValue = string | number | boolean | null | undefined;

export type DownloadParams = Record<string, QueryValue | QueryValue[]>;

const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

/** Whether Android lets the app write downloads without asking; elsewhere nothing need be asked. */
export const checkWriteExternalStoragePermission = hasStoragePermission;

/** Text as a form sends it: a blank becomes "+", only letters, digits and "*-._" stay. */
const formEncode = (text: string): string =>
  encodeURIComponent(text)
    .replace(/[!'()~]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`)
    .replace(/%20/g, '+');

function addressOf(url: string, params: DownloadParams): string {
  const query = buildUrlQueryString(params, formEncode);
  // The server may decode the query twice, so its percent signs go out encoded once more.
  const address = encodeURI(query ? `${url}?${query}` : url);

  const code = store.getState().userPreferences.countryCode || 'IND';
  const site = getCountryList().find((country) => country.code === code)?.siteurl;
  return replaceDomainWithTestURL(site ? address.replace(METHOD_GET_HOSTNAME, site) : address);
}

function headersFor(address: string, appToken: Token, userToken: Token): Record<string, string> {
  let headers: Record<string, string> = {};
  getFetchOptions(appToken, userToken, (options) => {
    headers = options.headers;
  });
  delete headers['Content-Type'];
  if (!isOwnUrl(address)) {
    delete headers.SolvantraAppToken;
    delete headers.KEY;
  }
  return { ...headers, countryCode: store.getState().userPreferences.countryCode || 'IND' };
}

function nameOf(url: string, fileName: string | undefined, fileType: string): string {
  const linked = url.endsWith('.xlsx') ? fileNameOf(url) : '';
  return linked || `${safeFileName(fileName) || `File_${fileStamp()}`}.${fileType}`;
}

/** To be taken before a download: it opens the file, but not in front of who has signed in since. */
export const fileOpener = () =>
  whileSameAsker((path: string) => void openDocument(path).catch(() => undefined));

/**
 * Saves a file of the server among the user's downloads. It shows nothing: one of the two callbacks
 * tells how it went, and the caller tells the user.
 */
export async function SVFileDownload(
  url: string,
  method: string,
  params: DownloadParams | null | undefined,
  SolvantraAppToken: Token,
  KEY: Token,
  onSuccess: (response: { data: string }) => void,
  onFailure: (error: unknown) => void,
  _unused?: unknown,
  fileName?: string,
  fileType = 'xlsx',
): Promise<void> {
  const clearLate = clearLateCookie(KEY);
  let response: { data: string };
  try {
    const address = addressOf(url, params ?? {});
    response = await downloadFile({
      url: address,
      method,
      headers: headersFor(address, SolvantraAppToken, KEY),
      fileName: nameOf(url, fileName, fileType),
      mimeType: fileType === 'xlsx' ? XLSX : 'application/pdf',
    });
  } catch (error) {
    onFailure(error);
    return;
  } finally {
    clearLate();
  }
  onSuccess(response);
}
