// What both cards of a report say and do alike.
import { APIDataFormatter } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { store } from '@/core/store';
import { colors, newColors } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import type { StockSheetsHandle } from '@/ui/host';
import type { ResearchReport } from './reportServices';

export interface Figure {
  text: string;
  color: string;
}

const gainColor = (isGain: boolean): string =>
  isGain ? newColors.ACCENT_GREEN : newColors.ACCENT_RED;

/** How far the target is, in words or in percent. */
export function getUpside(report: ResearchReport, neutralColor = colors.greyishBrown): Figure {
  const { upsideText, upsidePercent, upsideColor } = report;
  if (upsideText) return { text: upsideText, color: neutralColor };
  const upside = toNumber(upsidePercent);
  return {
    text: String(APIDataFormatter('upsidePercent', upsidePercent)),
    color: upside ? gainColor(upsideColor ? upsideColor === 'positive' : upside > 0) : neutralColor,
  };
}

/** What has become of the price since the report. */
export function getRecoChange({ changeSinceReco }: ResearchReport): Figure {
  const change = toNumber(changeSinceReco);
  return {
    text: String(APIDataFormatter('changeSinceReco', changeSinceReco)),
    color: Number.isNaN(change) ? newColors.GREYSCALE_100 : gainColor(change >= 0),
  };
}

export interface ChangeMark {
  name: 'Rating' | 'Target';
  isUpgrade: boolean;
}

/** What the broker has changed since the previous report. */
export function getChangeMarks(report: ResearchReport): ChangeMark[] {
  const { recoUpgrade, recoDowngrade, priceUpgrade, priceDowngrade } = report;
  const marks: ChangeMark[] = [];
  if (recoUpgrade || recoDowngrade) marks.push({ name: 'Rating', isUpgrade: !!recoUpgrade });
  if (priceUpgrade || priceDowngrade) marks.push({ name: 'Target', isUpgrade: !!priceUpgrade });
  return marks;
}

export const textOf = (name: keyof ResearchReport & string, report: ResearchReport): string =>
  String(APIDataFormatter(name, report[name]) ?? '');

/** Documents are for those who have signed in. */
export function openReport(
  report: ResearchReport,
  navigation: RouteOpener,
  sheets: StockSheetsHandle | null,
): void {
  const { pdfURL, externalHTMLURL } = report;
  if (store.getState().user.isGuestUser) {
    sheets?.showLogin();
    return;
  }
  const title = textOf('get_full_name', report);
  navigation.navigate?.(pdfURL ? 'PdfViewer' : 'WebView', {
    title,
    url: pdfURL || externalHTMLURL,
  });
}
