/*
 * Shows a card that opens the evaluation form, or a plain note once the form has been sent.
 * Whether it was sent is read each time the screen gains focus, and is also set directly by the
 * form's onSent callback. Pressing the card or its button does the same: it records the press,
 * then opens the form.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { AnalyticsService } from '../../app/analytics/AnalyticsService';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { translate } from '../../app/texts/TranslationService';
import { Card } from '../../components/cards/Card';
import type { InteractivityEntry } from '../../content/queries/detailSections';
import { GAMIFICATION } from '../../gamification/achievementTypes';
import { trackAchievementUser } from '../../gamification/gamificationActions';
import { checkIfEvaluated } from '../../reminders/evaluated';
import { openEvaluationForm } from './openEvaluationForm';

type EvaluationCardProps = {
  itemId: string;
  itemName: string;
  /** Its content kind. */
  itemType: string;
  data: InteractivityEntry;
  /** What the organisers call such an object, in lower case. */
  timeslotName: string;
};

/** Leads to the organisers' form about an object, until this device has sent it. */
export function EvaluationCard(props: EvaluationCardProps) {
  const { itemId, itemName, itemType, data, timeslotName } = props;
  const dispatch = useAppDispatch();
  const [isSent, setIsSent] = useState(false);
  // useCallback keeps the check from running on each render; a new itemId runs it again. The void
  // makes the effect return nothing, as a promise is no valid cleanup.
  useFocusEffect(useCallback(() => void checkIfEvaluated(itemId).then(setIsSent), [itemId]));

  // With the name "talk", each placeholder in the translated text becomes "talk".
  const textOf = (key: string) => translate(key).replaceAll('__timeslotName__', timeslotName);
  const title = textOf('evaluationTitle');
  if (isSent) {
    return <Card title={title} description={translate('evaluationSubmittedSubtitle')} autoHeight />;
  }
  const open = () => {
    const names = { objectName: itemName, objectType: itemType };
    void AnalyticsService.addSample('evaluation', itemId, {}, names);
    void dispatch(trackAchievementUser(GAMIFICATION.types.EVALUATE, itemId));
    const form = { typeId: data.typeId ?? '', objectId: itemId, objectName: itemName, title };
    // The card changes as soon as the form reports back, without waiting for the next focus.
    void openEvaluationForm({ ...form, onSent: () => setIsSent(true) });
  };
  return (
    <Card
      title={title}
      description={textOf('evaluationCallToActionSubtitle')}
      submit
      submitLabel={translate('evaluationSubmitButton')}
      buttonIconName="gavel"
      onPress={open}
      onCardPress={open}
    />
  );
}
