// A customer's folder, laid over those that it extends.
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { root } from '../processes.mjs';
import { checkSettings, isRecord } from './checkSettings.mjs';

/**
 * Groups are merged member by member; all else, lists and null too, is replaced whole. { a: 1, b:
 * { c: 2 } } with { b: { d: 3 } } gives { a: 1, b: { c: 2, d: 3 } }.
 */
const merge = (base, changes) =>
  isRecord(base) && isRecord(changes)
    ? Object.fromEntries(
        [...new Set([...Object.keys(base), ...Object.keys(changes)])].map((key) => [
          key,
          key in changes ? merge(base[key], changes[key]) : base[key],
        ]),
      )
    : changes;

function readConfig(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch (error) {
    throw new Error(`${file} cannot be read: ${error.message}`);
  }
}

function readFolders(name, custom, seen = []) {
  const folder = path.join(custom, name);
  if (!/^[\w-]+$/.test(name) || !existsSync(folder))
    throw new Error(`There is no customer build "${name}": ${folder} does not exist.`);
  // `seen` holds the names on the way here. If "a" extends "b" and "b" extends "a", the third call
  // finds "a" in it and stops, where it would otherwise go on without end.
  if (seen.includes(name)) throw new Error(`The customer build "${name}" extends itself.`);
  const config = readConfig(path.join(folder, 'config.json'));
  if (!config.extends) return { config, folders: [folder] };
  const base = readFolders(config.extends, custom, [...seen, name]);
  return { config: merge(base.config, config), folders: [...base.folders, folder] };
}

/** The customer's settings, and their folder with those that it extends, the base first. */
export function readCustomer(name, custom = path.join(root, 'custom')) {
  const customer = readFolders(name, custom);
  // Checked after merging, so a folder that extends another may hold just its changes.
  checkSettings(customer.config, `${path.join(custom, name, 'config.json')} cannot be built`);
  return customer;
}
