import { useState } from 'react';
import { useSelector } from 'react-redux';

import { getCurrentUser } from '../../auth/authState';
import { startEditing, type EditedProfile } from '../editedProfile';

/**
 * The profile with the member's changes. A save sends all of it: what they leave alone stays as another
 * device may have saved it since.
 */
export function useEditedProfile() {
  const stored = startEditing(useSelector(getCurrentUser));
  const [changes, setChanges] = useState<Partial<EditedProfile>>();
  const change = (more: Partial<EditedProfile>) => setChanges((made) => ({ ...made, ...more }));
  return { profile: { ...stored, ...changes }, change, hasChanges: !!changes };
}
