import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import type { PdfViewProps } from './pdfView';

export type { PdfViewProps } from './pdfView';

/** The browser's own viewer over the document's bytes. */
export function PdfView({ url, headers, renderLoading, onError, style }: PdfViewProps) {
  const [shown, setShown] = useState('');
  const latest = useRef({ headers, onError });
  latest.current = { headers, onError };

  useEffect(() => {
    const loading = new AbortController();
    let address = '';
    const load = async () => {
      // A browser names itself and lets no page change that.
      const { 'User-Agent': _own, ...rest } = latest.current.headers;
      const response = await fetch(url, { headers: rest, signal: loading.signal });
      const blob = await response.blob();
      const isPdf = response.ok && (await blob.slice(0, 4).text()) === '%PDF';
      if (loading.signal.aborted) return;
      if (!isPdf) {
        latest.current.onError(response.status >= 500);
        return;
      }
      address = URL.createObjectURL(blob);
      setShown(address);
    };
    load().catch(() => {
      if (!loading.signal.aborted) latest.current.onError(true);
    });
    return () => {
      loading.abort();
      URL.revokeObjectURL(address);
    };
  }, [url]);

  return (
    <View style={[{ flex: 1 }, style]}>
      {shown ? (
        <iframe title="PDF" src={`${shown}#view=FitH`} style={{ border: 0, flex: 1 }} />
      ) : (
        renderLoading()
      )}
    </View>
  );
}
