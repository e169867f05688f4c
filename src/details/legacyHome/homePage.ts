import { getPageWithName } from '../../content/queries/pages';

/** One icon of the menu. */
export type MenuIcon = {
  /** Titles what it opens; the picture tells the rest. */
  customLabel?: string | null;
  /** Id of its picture. */
  image?: string | null;
  /** Wins over `screen`. */
  url?: string | null;
  /** A page's name, or an object's id. */
  screen?: string | null;
  isExternal?: boolean | null;
  password?: string | null;
};

export type HomePage = {
  title?: string;
  icons: MenuIcon[];
  backgroundImageId?: string | null;
};

export const EMPTY_HOME: HomePage = { icons: [] };

/** What the organisers have put on the event's home. */
export async function readHomePage(): Promise<HomePage> {
  const params = (await getPageWithName('home'))?.params as Partial<HomePage> | undefined;
  return params ? { ...params, icons: [...(params.icons ?? [])] } : EMPTY_HOME;
}
