import { type ReactElement, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Pdf, { type PdfError, type PdfRef } from 'react-native-pdf';

export interface PdfViewProps {
  url: string;
  headers: Record<string, string>;
  /** Shown while the document loads. */
  renderLoading: () => ReactElement;
  /**
   * `isLost`: the document did not come through, or the server is in trouble, which says nothing about
   * what it has.
   */
  onError: (isLost: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

const FIT_WIDTH = 0;

/** The document's pages under one another, as wide as the view. Links in it lead nowhere. */
export function PdfView({ url, headers, renderLoading, onError, style }: PdfViewProps) {
  // Only the package's own state tells a document that has not come from one that cannot be drawn.
  const pdf = useRef<PdfRef & { state?: { isDownloaded?: boolean } }>(null);
  const isLost = ({ status = 200 }: PdfError) =>
    status >= 500 || (status >= 200 && status < 300 && pdf.current?.state?.isDownloaded === false);
  return (
    <Pdf
      ref={pdf}
      source={{ uri: url, headers, cache: false }}
      fitPolicy={FIT_WIDTH}
      trustAllCerts={false}
      renderActivityIndicator={renderLoading}
      onError={(error) => onError(isLost(error))}
      onPressLink={() => {}}
      style={[{ flex: 1 }, style]}
    />
  );
}
