/*
 * Filters events by text and tags, splits them into upcoming and past, and leaves out an empty
 * section. An event needs a name; it must match the text, and at least one tag if some are chosen.
 */
import { timeOf } from '../../../app/dates/timeOf';
import { holdsTyped } from '../../../app/texts/texts';
import type { EventListEntry } from '../../societyState';

export type EventSection = { title: string; data: EventListEntry[] };

type Search = { text: string; tags: string[] };

/**
 * An unreadable start counts as 0, since NaN would upset the sort.
 */
const startOf = ({ start }: EventListEntry) => timeOf(start) || 0;

function isWanted({ name, subtitle, tags = [] }: EventListEntry, search: Search): boolean {
  const isNamed = [name, subtitle].some((own) => holdsTyped(own, search.text));
  return isNamed && (!search.tags.length || search.tags.some((tag) => tags.includes(tag)));
}

/** What comes next stands first, and so does what ended last. An unreadable end is yet to come. */
export function eventSections(events: EventListEntry[], search: Search, now: number) {
  const wanted = events.filter((event) => event.name && isWanted(event, search));
  // A comparison with NaN is false, so an end like 'soon' does not count as past.
  const isPast = ({ end }: EventListEntry) => timeOf(end) < now;
  // Filtering makes new arrays, so sorting leaves the given list in its order.
  const sections: EventSection[] = [
    {
      title: 'Current / Upcoming events',
      data: wanted.filter((event) => !isPast(event)).sort((a, b) => startOf(a) - startOf(b)),
    },
    {
      title: 'Past events',
      data: wanted.filter(isPast).sort((a, b) => startOf(b) - startOf(a)),
    },
  ];
  return sections.filter(({ data }) => data.length > 0);
}
