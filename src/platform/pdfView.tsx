import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Pdf from 'react-native-pdf';

export interface PdfViewProps {
  url: string;
  headers: Record<string, string>;
  /** Shown while the document loads. */
  renderLoading: () => ReactElement;
  onError: () => void;
  style?: StyleProp<ViewStyle>;
}

const FIT_WIDTH = 0;

/** The document's pages under one another, as wide as the view. Links in it lead nowhere. */
export function PdfView({ url, headers, renderLoading, onError, style }: PdfViewProps) {
  return (
    <Pdf
      source={{ uri: url, headers, cache: false }}
      fitPolicy={FIT_WIDTH}
      trustAllCerts={false}
      renderActivityIndicator={renderLoading}
      onError={onError}
      onPressLink={() => {}}
      style={[{ flex: 1 }, style]}
    />
  );
}
