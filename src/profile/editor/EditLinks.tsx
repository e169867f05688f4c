/*
 * Edits the member's web links on a screen of their own, with one input for each kind in the
 * table. The links are kept in a local list until the save, which checks them, passes them trimmed
 * to the onSave callback of the route and goes back. A kind without a link shows as an empty input
 * and enters the list with its first keystroke.
 */
import { useRef, useState } from 'react';

import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { checkIfStringNotEmpty, validateUrl } from '../../app/texts/validation';
import { FloatTextInput, type FieldRef } from '../../components/inputs/FloatTextInput';
import type { EditedProfile } from '../editedProfile';
import { SubEditor } from './SubEditor';

type Link = EditedProfile['Links'][number];

/**
 * The position here is also the index of the input, by which the keyboard moves from one to the
 * next. The type ties an entry to its link.
 */
const FIELDS = [
  { type: 'facebook', icon: 'facebook', label: 'profileLinkFacebookPlaceholder' },
  { type: 'linkedin', icon: 'linkedin', label: 'profileLinkLinkedInPlaceholder' },
  { type: 'twitter', icon: 'twitter', label: 'profileLinkTwitterPlaceholder' },
  { type: 'website', icon: 'earth', label: 'profileLinkWebsitePlaceholder' },
];

function errorOf({ type, url }: Link): string {
  if (!checkIfStringNotEmpty(url)) return '';
  if (type === 'twitter')
    return /^@./.test(url.trim()) ? '' : translate('profileValidationInvalidTwitterLink');
  return validateUrl(url) ? '' : translate('profileValidationInvalidLink');
}

/** The member's pages on the web, one of each kind. */
export function EditLinks() {
  const { Links = [], onSave } = useRouteParams<'ProfileLinksEdit'>();
  const [links, setLinks] = useState(Links);
  const [isChecked, setIsChecked] = useState(false);
  const inputs = useRef<(FieldRef | null)[]>([]);

  const linkOf = (type: string): Link =>
    links.find((link) => link.type === type) ?? { type, url: '' };
  const change = (type: string, url: string) => {
    // Only a link that was typed in gets the mark. A cleared one stays in the list with an empty
    // address and the mark, so the clearing is passed on too.
    const changed = { ...linkOf(type), url, shouldUpdate: true };
    const isKnown = links.some((link) => link.type === type);
    // A known link is replaced at its place and a new one goes to the end. Both ways build a new
    // array and leave the one from the route as it was, which the comparison in the save needs.
    setLinks(
      isKnown ? links.map((link) => (link.type === type ? changed : link)) : [...links, changed],
    );
  };
  const save = () => {
    const hasChanges = links !== Links;
    // Once something has changed, the whole list is checked, and one bad link holds back all of
    // them. The errors then show beside their inputs.
    if (hasChanges && links.some(errorOf)) return setIsChecked(true);
    if (hasChanges) onSave?.(links.map((link) => ({ ...link, url: (link.url ?? '').trim() })));
    NavigationService.goBack();
  };
  return (
    <SubEditor title={translate('profileSectionLinksTitle')} onSave={save}>
      {FIELDS.map(({ type, icon, label }, index) => {
        const isLast = index === FIELDS.length - 1;
        const link = linkOf(type);
        return (
          <FloatTextInput
            key={type}
            ref={(input) => {
              inputs.current[index] = input;
            }}
            icon={icon}
            label={translate(label)}
            value={link.url ?? ''}
            onChangeText={(url) => change(type, url)}
            error={isChecked && errorOf(link)}
            autoCorrect={false}
            inputMode={type === 'twitter' ? 'text' : 'url'}
            returnKeyType={isLast ? 'done' : 'next'}
            onSubmitEditing={() => (isLast ? save() : inputs.current[index + 1]?.focus())}
          />
        );
      })}
    </SubEditor>
  );
}
