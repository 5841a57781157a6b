export { amountIn, changeColor, formatStockItemValue, isValuePriceRelated } from './cells';
export {
  colorBySign,
  getBackgroundColor,
  getColor,
  getJQXBackgroundColor,
  getPriceChangeObj,
  getTextColor,
  type PriceChange,
} from './colors';
export {
  checkTimestampDifference,
  dateFormatMMYY,
  dateStringFromObj,
  formatDateForNews,
  getFormattedDate,
  getFormattedDateDdMmmCommaYyyy,
  getFormattedDateDdMmmYyyy,
  getFormattedDateMmDdYyyy,
  getFormattedDateMmmDdYy,
  getFormattedDateShMonDdYyyy,
  getOrdinalNumForDate,
  readDay,
  shortYearDateFormat,
} from './dates';
export { APIDataFormatter } from './fields';
export {
  ConvertDecimalToYearsMonths,
  calcPriceTargetPercentage,
  formatNumber,
  formatNumberToCurrency,
  formatQuantity,
  formatVolume,
  numberWithCommas,
  PRICE_FORMATTING,
  type PriceFormatting,
  priceFormatter,
  readDecimal,
  removeHtmlTags,
  roundNumber,
  type Shown,
  truncateNumWithoutRounding,
  withoutCommas,
} from './numbers';
export { capitalizeWords } from './words';
