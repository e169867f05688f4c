import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { Message, type MessageProps } from './Message';

/** Opens a message on a screen of its own. */
export function showMessage(
  props: MessageProps,
  title = translate('notificationFullScreenTitle'),
): void {
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: { title, children: <Message {...props} fullScreen /> },
  });
}
