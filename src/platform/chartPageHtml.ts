import type { ChartPageProps, ChartPart } from './chartPage.types';

/** What the page itself says; the chart's own messages are JSON text. */
export const DRAWN = 'drawn';

// Needed inside the function only: the texts stay out of memory until a chart is drawn.
const text: Record<'core' | ChartPart, () => { script: string }> = {
  core: () => require('./chartPackage/core.json'),
  stock: () => require('./chartPackage/stock.json'),
  more: () => require('./chartPackage/more.json'),
  heatmap: () => require('./chartPackage/heatmap.json'),
  treemap: () => require('./chartPackage/treemap.json'),
};

/** The page of one chart: whole in itself, and kept from reaching the network for scripts or data. */
export function chartPageHtml({
  parts,
  script,
  startScript,
  drawing,
  background,
}: Pick<ChartPageProps, 'parts' | 'script' | 'startScript' | 'drawing' | 'background'>): string {
  const scripts = (['core', ...parts] as const).map((part) => text[part]().script);
  const start = JSON.stringify(startScript ?? '').replace(/</g, '\\u003c');
  return `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; script-src 'unsafe-inline' 'unsafe-eval'; style-src 'unsafe-inline'; img-src data: https:">
<style>
html, body, #chart { height: 100%; margin: 0; overflow: hidden; background: ${background}; }
body { -webkit-user-select: none; user-select: none; -webkit-tap-highlight-color: transparent; -webkit-text-size-adjust: none; }
</style>
</head>
<body>
<div id="chart"></div>
${scripts.map((part) => `<script>${part}</script>`).join('\n')}
<script>
var send = function (text) { window.ReactNativeWebView.postMessage(text); };
var page = (${script})(Highcharts, document.getElementById('chart'), send, ${start});
var drawChart = function (drawing) { page.draw(drawing); send('${DRAWN}'); };
drawChart(${drawing});
</script>
</body>
</html>`;
}
