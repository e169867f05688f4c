import type { DetailItem } from '../content/queries/detailItem';

/** Who speaks for an institution. Without an account nobody can be looked up, met or written to. */
export const representativesOf = ({ params }: Pick<DetailItem, 'params'>) =>
  (params?.representatives ?? []).flatMap(({ userId, firstName, lastName, email }) =>
    userId
      ? { id: userId, firstName: firstName ?? '', lastName: lastName ?? '', email: email ?? '' }
      : [],
  );
