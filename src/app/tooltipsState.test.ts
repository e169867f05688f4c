/*
 * Takes one hint through the thunks and the reducer: arming turns null into false, arming again
 * changes nothing, closing gives true, and a later arming leaves that.
 */
import { createTestStore } from '../root/testing/createTestStore';
import { store } from './store';
import { armTooltip, PROGRAM_TOOLTIP, toggleTooltipViewed } from './tooltipsState';

test('a hint stays due over any number of visits, until it was closed', () => {
  createTestStore();
  const state = () => store.getState().tooltips[PROGRAM_TOOLTIP];
  const seen = [armTooltip, armTooltip, toggleTooltipViewed, armTooltip].map((step) => {
    store.dispatch(step(PROGRAM_TOOLTIP));
    return state();
  });
  expect(seen).toEqual([false, false, true, true]);
});
