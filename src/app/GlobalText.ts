import { Text, type TextProps } from 'react-native';

type Create = (type: unknown, props: TextProps, ...rest: unknown[]) => unknown;
type Runtime = Partial<Record<'jsx' | 'jsxs' | 'jsxDEV', Create>>;

let family: string | undefined;

/** Every text element passes one of these functions on its way to the screen. */
function watch(runtime: Runtime): void {
  for (const name of ['jsx', 'jsxs', 'jsxDEV'] as const) {
    const create = runtime[name];
    if (!create) continue;
    runtime[name] = (type, props, ...rest) =>
      type === Text
        ? create(type, { ...props, style: [{ fontFamily: family }, props.style] }, ...rest)
        : create(type, props, ...rest);
  }
}

export const GlobalText = {
  /** Text that names no family of its own is drawn in this one from now on. */
  applyFontFamily(fontFamily: string): void {
    if (family === undefined) {
      watch(require('react/jsx-runtime'));
      if (__DEV__) watch(require('react/jsx-dev-runtime'));
    }
    family = fontFamily;
  },
};
