// The list of settings in custom/README.md: lint checks that it is current, and writes it with `--write`.
import { readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { root } from '../processes.mjs';
import { kinds, settings } from './settings.mjs';

const file = path.join(root, 'custom', 'README.md');
/**
 * The lookarounds leave both markers in place, so the next run finds them again. Without them
 * nothing is replaced, and the page counts as current.
 */
const marks = /(?<=<!-- settings -->\n)[^]*(?=<!-- end -->)/;
const replacing = {
  event: 'each event',
  society: 'the society’s server',
  both: 'the society’s server, each event',
};

const isListed = ({ is }) => is && is !== 'anything';

/**
 * Expects a member with `is`, since it looks up the wording in `kinds`; `list` filters the groups
 * out before.
 */
const row = ([name, { is, about = '', optional, until }]) =>
  `| \`${name}\` | ${about} | ${kinds[is][1]}${optional ? ', if wanted' : ''} | ${replacing[until] ?? ''} |`;

/** All that is in a group by its place there; a group with a heading stays whole. */
const flatten = (form, place = '') =>
  form.each
    ? flatten(form.each, `${place}<id>.`)
    : Object.entries(form.members ?? {}).flatMap(([name, member]) =>
        member.is || member.about ? [[place + name, member]] : flatten(member, `${place}${name}.`),
      );

/**
 * Answers Markdown blocks: a heading, a table, then the same for each group with a heading.
 * `place` grows on the way down: `properties`, then `properties.datetime.default`.
 */
function list(form, place = '') {
  const members = flatten(form);
  const rows = members.filter(([, member]) => isListed(member)).map(row);
  const groups = members.filter(([, { is }]) => !is);
  return [
    `### ${form.about}${place && `: \`${place}\``}`,
    ['| setting | what it is | value | replaced by |', '|---|---|---|---|', ...rows].join('\n'),
    ...groups.flatMap(([name, group]) => list(group, place ? `${place}.${name}` : name)),
  ];
}

const page = readFileSync(file, 'utf8');
/**
 * A function gives the new text because a plain string would have "$&" and the like in it read as
 * patterns.
 */
const current = page.replace(marks, () => `\n${list(settings).join('\n\n')}\n\n`);
if (process.argv.includes('--write')) writeFileSync(file, current);
else if (page !== current) {
  console.error('custom/README.md lists other settings than there are: npm run lint -- --fix');
  process.exitCode = 1;
}
