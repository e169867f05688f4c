import { memo, type ComponentProps } from 'react';
import { useSelector } from 'react-redux';

import { deepEqual } from '../../app/deepEqual';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { getCurrentUser } from '../../auth/authState';
import { ConversationListItem } from '../../components/people/ConversationListItem';

type ConversationRowProps = Omit<
  ComponentProps<typeof ConversationListItem>,
  'userData' | 'dayMonthDateFormat'
>;

/** A conversation with the open event's dates. One message leaves the other rows as they are. */
export const ConversationRow = memo(function ConversationRow(props: ConversationRowProps) {
  const userData = useSelector(getCurrentUser);
  const { dayMonthDateFormat } = useSelector(getDateTimeSettingsSelector);
  return <ConversationListItem {...props} {...{ userData, dayMonthDateFormat }} />;
}, deepEqual);
