/*
 * Shows a list of objects that the caller passes whole in the route's params, together with the
 * header's title; nothing is fetched here.
 */
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';
import { GeneralList } from '../../components/lists/GeneralList';
import { Container } from '../../components/screen/Container';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';

/**
 * One constant, so that missing data gives the list the same `items` at each render and not a new
 * array.
 */
const NOTHING: readonly never[] = [];

/** Any objects of the event below each other. */
export function ObjectsList() {
  const { title, data = NOTHING } = useRouteParams<'objectslist'>();
  useNavigationScreenOptions({ title, useDefaultHeaderLeft: true });
  return (
    <Container backgroundColor={Palette.WHITE} style={{ paddingTop: spacing.s }}>
      <GeneralList items={data} />
    </Container>
  );
}
