const fs = require('fs');
const path = require('path');

const read = (file) => fs.readFileSync(file, 'utf8');
const ENDINGS = ['.ts', '.tsx'];

/** Files whose test would tell the same twice have neither. */
const differs = (file) =>
  /\bPlatform\./.test(read(file)) ||
  ['ios', 'android'].some((system) =>
    fs.existsSync(file.replace(/(\.tsx?)$/, (ending) => `.${system}${ending}`)),
  );

function importsOf(test) {
  const names = [...read(test).matchAll(/ from '(\..+?)'/g)].map(([, name]) => name);
  const places = names.map((name) => path.resolve(path.dirname(test), name));
  return places.flatMap((place) => ENDINGS.map((ending) => place + ending)).filter(fs.existsSync);
}

/** All tests run as iOS. As Android only those of files that have a form for it, or branch by it. */
module.exports = (source) =>
  fs
    .readdirSync(source, { recursive: true })
    .filter((name) => /\.test\.tsx?$/.test(name))
    .map((name) => path.join(source, name))
    .filter((test) => [test, ...importsOf(test)].some(differs));
