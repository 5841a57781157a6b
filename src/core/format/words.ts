/** Every word with a capital letter, the rest as it came. */
export const capitalizeWords = (text: string | null | undefined): string =>
  String(text ?? '').replace(/(^|\s)\S/g, (first) => first.toUpperCase());
