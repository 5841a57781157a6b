// Writes the chart package as text beside this file: a phone's chart page is built from it.
// Run it after an update of the package: node src/platform/chartPackage/write.mts
import { readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const FILES = {
  core: 'highcharts.js',
  stock: 'modules/stock.js',
  more: 'highcharts-more.js',
  heatmap: 'modules/heatmap.js',
  treemap: 'modules/treemap.js',
};

const installed = path.resolve(import.meta.dirname, '../../../node_modules/highcharts');

for (const [name, file] of Object.entries(FILES)) {
  const script = readFileSync(path.join(installed, file), 'utf8')
    .replace(/\n?\/\/# sourceMappingURL=.*$/m, '')
    .replaceAll('</script', '<\\/script');
  const text = `${JSON.stringify({ script }, null, 2)}\n`;
  writeFileSync(path.join(import.meta.dirname, `${name}.json`), text);
}
