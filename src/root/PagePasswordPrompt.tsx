import { useSelector } from 'react-redux';

import { PasswordModal } from '../components/prompts/PasswordModal';
import { getPasswordAlert } from '../content/pages/accessRestrictionsState';

/** Asks for the password of a page, wherever the app wants to open it. */
export function PagePasswordPrompt() {
  const alert = useSelector(getPasswordAlert);
  return (
    <PasswordModal
      isVisible={!!alert.password}
      title={alert.title}
      subtitle={alert.subtitle}
      inputPlaceholder={alert.placeholder}
      cancelButtonLabel={alert.cancelButtonLabel}
      confirmButtonLabel={alert.confirmButtonLabel}
      onSubmitPress={alert.onSubmit}
      onCancelPress={alert.onCancel}
      onModalHide={alert.onHide}
    />
  );
}
