import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChartPageProps, ChartPart } from './chartPage.types';
import { chartPageHtml, DRAWN } from './chartPageHtml';
import { WebView, type WebViewHandle } from './webView';

export type { ChartPageProps, ChartPart };

/** On a phone a chart is drawn in a web page of its own. */
export function ChartPage(props: ChartPageProps) {
  const { drawing, style, background, onMessage } = props;
  const [page, setPage] = useState(() => ({ number: 0, html: chartPageHtml(props) }));
  const [drawn, setDrawn] = useState(false);
  const view = useRef<WebViewHandle>(null);
  const inPage = useRef(drawing);

  useEffect(() => {
    if (!drawn || inPage.current === drawing) return;
    inPage.current = drawing;
    view.current?.injectJavaScript(`drawChart(${drawing}); true;`);
  }, [drawn, drawing]);

  // The system ends pages to save memory; a page that ended cannot be used again.
  const openAgain = () => {
    setDrawn(false);
    inPage.current = drawing;
    setPage({ number: page.number + 1, html: chartPageHtml(props) });
  };

  return (
    <View style={[{ backgroundColor: background }, style]}>
      <WebView
        key={page.number}
        ref={view}
        source={{ html: page.html }}
        originWhitelist={['*']}
        // Links in a chart's labels lead nowhere: the page is the chart and nothing else.
        onShouldStartLoadWithRequest={({ url }) => /^(about|data):/.test(url)}
        // A page that has no picture yet would flash white.
        style={[styles.page, !drawn && styles.hidden]}
        scrollEnabled={false}
        overScrollMode="never"
        bounces={false}
        setBuiltInZoomControls={false}
        textZoom={100}
        domStorageEnabled={false}
        webviewDebuggingEnabled={__DEV__}
        onMessage={({ nativeEvent: { data } }) => {
          if (data === DRAWN) setDrawn(true);
          else onMessage?.(data);
        }}
        onContentProcessDidTerminate={openAgain}
        onRenderProcessGone={openAgain}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'transparent' },
  hidden: { opacity: 0 },
});
