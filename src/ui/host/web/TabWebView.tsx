import { SVWebview, type SVWebviewProps } from './SVWebview';

/** The body of a tab that is a server page; without an address there is none. */
export function TabWebView(props: SVWebviewProps) {
  return props.url ? <SVWebview {...props} /> : null;
}
