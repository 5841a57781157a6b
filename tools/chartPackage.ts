// Keeps the text of the chart package where a phone's chart page is built from it, after each install.
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const FILES = {
  core: 'highcharts.js',
  stock: 'modules/stock.js',
  more: 'highcharts-more.js',
  heatmap: 'modules/heatmap.js',
  treemap: 'modules/treemap.js',
};

const root = path.resolve(import.meta.dirname, '..');
const folder = path.join(root, 'src/platform/chartPackage');

mkdirSync(folder, { recursive: true });
for (const [name, file] of Object.entries(FILES)) {
  const script = readFileSync(path.join(root, 'node_modules/highcharts', file), 'utf8')
    .replace(/\n?\/\/# sourceMappingURL=.*$/m, '')
    .replaceAll('</script', '<\\/script');
  writeFileSync(path.join(folder, `${name}.json`), JSON.stringify({ script }));
}
