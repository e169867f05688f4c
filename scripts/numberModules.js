const { createHash } = require('crypto');
const path = require('path');

/** Of few digits, since they stand wherever one module uses another. */
const MOST = 10_000;

/**
 * The bundler counts modules through: with one more, nearly every file of a release is another. These
 * numbers come from the modules' names, so that members fetch little of a new release.
 */
module.exports = (root) => () => {
  const numbers = new Map();
  const taken = new Set();
  return (file) => {
    if (numbers.has(file)) return numbers.get(file);
    const name = path.relative(root, String(file)).replaceAll('\\', '/');
    let number = createHash('md5').update(name).digest().readUInt32BE() % MOST;
    while (taken.has(number)) number += 1;
    taken.add(number);
    numbers.set(file, number);
    return number;
  };
};
