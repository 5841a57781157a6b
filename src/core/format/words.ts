/** Every word with a capital letter, the rest as it came. */
export const capitalizeWords = (text: string): string =>
  text.replace(/(^|\s)\S/g, (first) => first.toUpperCase());
