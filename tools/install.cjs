// Npm up to 10 takes away the packages of other systems and, with them, the link to the project's own
// Node. This sets it again after each change of the packages, on the Node that runs npm, which may be too
// old for the other tools, and then runs the tools that it is given on the right one.
const { spawnSync } = require('node:child_process');
const { existsSync, rmSync, symlinkSync } = require('node:fs');
const path = require('node:path');

const { optionalDependencies } = require('../package.json');

const link = path.resolve(__dirname, '../node_modules/.bin/node');
const own = Object.keys(optionalDependencies)
  .map((name) => path.join('..', name, 'bin/node'))
  .find((file) => existsSync(path.resolve(link, '..', file)));
if (!own) {
  console.error('There is no Node for this system here. On Windows, work inside WSL.');
  process.exit(1);
}
rmSync(link, { force: true });
symlinkSync(own, link);

for (const tool of process.argv.slice(2)) {
  const { status } = spawnSync(link, [path.join(__dirname, tool)], { stdio: 'inherit' });
  if (status !== 0) process.exit(1);
}
