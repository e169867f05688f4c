export type Field =
  | { of: 'text' | 'integer' | 'float' | 'double' | 'boolean' | 'date'; required?: true }
  | { of: 'texts'; entriesMayBeEmpty?: true }
  | { link: string }
  | { list: string };

/**
 * Objects of a kind with a `key` are shared: every link to the key reaches the same one.
 * Without a key an object belongs to the one that lists it, or is a row of its own; `groupedBy`
 * names the field by which such rows are removed together.
 */
export interface Schema {
  key?: string;
  groupedBy?: string;
  fields: Record<string, Field>;
}

export type Schemas = Record<string, Schema>;

export type Kind<S> = keyof S & string;

export class MissingKind extends Error {}

/** A kind may be named by a server. */
export function schemaOf(schemas: Schemas, kind: string): Schema {
  if (!Object.hasOwn(schemas, kind)) throw new MissingKind(`There is no kind "${kind}"`);
  return schemas[kind];
}

/** The kinds with all that their objects hold or link to. */
export function reachable(schemas: Schemas, kinds: readonly string[]): string[] {
  const found = new Set(kinds);
  for (const kind of found)
    for (const field of Object.values(schemas[kind]?.fields ?? {})) {
      if ('link' in field) found.add(field.link);
      if ('list' in field) found.add(field.list);
    }
  return [...found];
}

export interface FieldOfKind {
  kind: string;
  name: string;
}

/** The fields that link to one shared object, by its kind. */
export function linksOf(schemas: Schemas): Map<string, FieldOfKind[]> {
  const links = new Map<string, FieldOfKind[]>();
  for (const [kind, { fields }] of Object.entries(schemas))
    for (const [name, field] of Object.entries(fields))
      if ('link' in field && schemas[field.link].key)
        links.set(field.link, [...(links.get(field.link) ?? []), { kind, name }]);
  return links;
}

interface Values {
  text: string;
  /** 64 bits wide for other readers of the data; here exact up to 2^53. */
  integer: number;
  /** Rounded to 32 bits when written. */
  float: number;
  double: number;
  boolean: boolean;
  date: Date;
}

type Read<S extends Schemas, F> = F extends { of: 'texts'; entriesMayBeEmpty: true }
  ? readonly (string | null)[]
  : F extends { of: 'texts' }
    ? readonly string[]
    : F extends { of: infer T extends keyof Values; required: true }
      ? Values[T]
      : F extends { of: infer T extends keyof Values }
        ? Values[T] | null
        : F extends { link: infer K extends Kind<S> }
          ? ObjectOf<S, K> | null
          : F extends { list: infer K extends Kind<S> }
            ? readonly ObjectOf<S, K>[]
            : never;

/** A live object: every field reads its present value, an empty one null, an empty list []. */
export type ObjectOf<S extends Schemas, K extends Kind<S>> = {
  -readonly [F in keyof S[K]['fields']]: Read<S, S[K]['fields'][F]>;
};

type Written<S extends Schemas, F> = F extends { of: 'texts' }
  ? readonly (string | null)[]
  : F extends { of: 'date' }
    ? Date | string | number
    : F extends { of: infer T extends keyof Values }
      ? Values[T]
      : F extends { link: infer K extends Kind<S> }
        ? Given<S, K>
        : F extends { list: infer K extends Kind<S> }
          ? readonly Given<S, K>[]
          : never;

/** Any part of an object, as delivered. A field left out keeps its value, null empties it. */
export type Given<S extends Schemas, K extends Kind<S>> = {
  readonly [F in keyof S[K]['fields']]?: Written<S, S[K]['fields'][F]> | null;
};
