import { ItemDetails } from './ItemDetails';
import { useDetailItem } from './useDetailItem';

/** An object's details as a page of the event. */
export const Details = ({ itemId }: { itemId?: string }) => (
  <ItemDetails {...useDetailItem({ id: itemId })} />
);
