import { NavigationService } from '../../app/NavigationService';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { useNavigationScreenOptions } from '../../components/header/useNavigationScreenOptions';

/** The header of a personal list: it shares the list. Opened from an event's page, it closes all. */
export function useListHeader(title: string, data: unknown, share: () => void): void {
  const { zoZivuzureContext } = useRouteParams<'MyProgramme'>();
  const close = { name: 'close', onPress: () => NavigationService.dismissEntireStack() };
  const headerRightIcons = [
    { name: 'share', onPress: share, accessibilityLabel: translate('share') },
    ...(zoZivuzureContext ? [close] : []),
  ];
  useNavigationScreenOptions(
    { title: translate(title), useDefaultHeaderLeft: !zoZivuzureContext, headerRightIcons },
    data,
  );
}
