/*
 * Shows a title, a text and a row of buttons in the shared panel, and keeps no state of its own.
 */
import { ModalPanel } from './ModalPanel';
import { PromptButtons, type PromptButton } from './PromptButtons';
import { PromptText } from './PromptText';

type AlertModalProps = {
  isVisible?: boolean;
  onModalHide?: () => void;
  title: string;
  subtitle: string;
  buttons?: Omit<PromptButton, 'kind'>[];
  tintColor?: string;
};

/** A message with buttons of equal weight; the caller shows and hides it. */
export function AlertModal(props: AlertModalProps) {
  // No close request is passed on, so the ways out are the buttons. As they share one kind,
  // PromptButtons fills them alike and keeps their order.
  const { isVisible = false, title, subtitle, buttons = [], tintColor, onModalHide } = props;
  return (
    <ModalPanel isVisible={isVisible} label={title || subtitle} onHidden={onModalHide}>
      <PromptText title={title} text={subtitle} />
      <PromptButtons
        tintColor={tintColor}
        buttons={buttons.map((button) => ({ ...button, kind: 'main' }))}
      />
    </ModalPanel>
  );
}
