/*
 * Offers short forms for writing down list, information and menu pages, and helpers for their
 * sections and slides. `params` is a function of the context, so a page can be declared before
 * there is an event; calling it turns the names of types, pictures and webpages into ids for that
 * event.
 */
import type { Context } from './context.ts';
import { pictureId, type PictureName } from './pictureList.ts';
import { typeId, type TypeName } from './types.ts';
import { webpageId } from './webpages.ts';

export type Fields = Record<string, unknown>;
export type Page = {
  kind: string;
  title: string;
  params?: (context: Context) => Fields;
  more?: Fields;
};

/** A page that lists the objects of one type. */
export const list = (
  title: string,
  name: TypeName,
  filter: Fields = {},
  params: Fields = {},
): Page => ({
  kind: 'list',
  title,
  // The order of the spreads counts: `filter` replaces single keys of the default filter, while a
  // `filter` inside `params` would replace it whole.
  params: (context) => ({
    layout: 'list',
    hasSearch: true,
    filter: { typeId: typeId(context, name), orderBy: ['orderingName', 'name'], ...filter },
    ...params,
  }),
});

export const actors = (title: string, role: TypeName, info: string): Page => ({
  kind: 'list',
  title,
  params: (context) => ({
    layout: 'list',
    hasSearch: true,
    info,
    filter: {
      roleTypeId: typeId(context, role),
      groupBy: 'initialOrdering',
      orderBy: ['orderingName', 'name'],
    },
  }),
});

export const information = (
  title: string,
  page: Parameters<typeof webpageId>[1],
  more?: Fields,
): Page => ({
  kind: 'information',
  title,
  params: (context) => ({ webpageId: webpageId(context, page) }),
  more,
});

/**
 * Titles go with names by position, so both lists need the same length and order.
 */
export const sections = (context: Context, names: TypeName[], titles: string[]) =>
  names.map((name, index) => ({ typeId: typeId(context, name), title: titles[index] }));

type Row = { commonTitle: string; imageId: PictureName } & Fields;
/**
 * `imageId` comes in as a picture's name and leaves as its id, so it has to follow the spread. A
 * row with a `url` gets a link of that type, and one without it a link to a page.
 */
const menuRows = (context: Context, rows: Row[]) =>
  rows.map((row) => ({
    ...row,
    imageId: pictureId(context, row.imageId),
    link: { linkType: row.url ? 'url' : 'page' },
  }));

export const menu = (title: string, rows: Row[]): Page => ({
  kind: 'menu',
  title,
  params: (context) => ({ items: menuRows(context, rows) }),
});

/**
 * The position in `names` becomes the order, and `more`, spread last, can replace defaults such as
 * `duration`.
 */
export const slides = (context: Context, names: PictureName[], more: Fields = {}) =>
  names.map((name, order) => ({
    backgroundImageId: pictureId(context, name),
    imageId: pictureId(context, name),
    name,
    order,
    duration: 3,
    ...more,
  }));
