const ACCENTED = 'àáäâãåèéëêìíïîòóöôùúüûñçßÿœæŕśńṕẃǵǹḿǘẍźḧ';
const PLAIN = 'aaaaaaeeeeiiiioooouuuuncsyoarsnpwgnmuxzh';
const ACCENTS = new RegExp(`[${ACCENTED}]`, 'g');

/** The form in which names reach analytics, the crash log and file names: "F&O" becomes f_and_o. */
export function slugify(value: unknown): string {
  return String(value)
    .toLowerCase()
    .replace(/\s+/g, '_')
    .replace(ACCENTS, (letter) => PLAIN[ACCENTED.indexOf(letter)])
    .replace(/[·/,:;]/g, '_')
    .replace(/&/g, '_and_')
    .replace(/[^a-z0-9_-]/g, '')
    .replace(/-{2,}/g, '_')
    .replace(/^-+|-+$/g, '')
    .replace(/-/g, '_');
}
