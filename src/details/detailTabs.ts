/** Tab ids of a details page, also the object-type parameters that name each tab's user group. */
export const TABS_DETAIL_PAGE = {
  INFO: 'tabInfoRestrictedGroup',
  SCHEDULE: 'tabScheduleRestrictedGroup',
  INTERACTIVE: 'tabInteractiveRestrictedGroup',
  RESOURCES: 'tabResourcesRestrictedGroup',
  CONTACT: 'tabContactRestrictedGroup',
} as const;

export const INFORMATION_PREVIEW_TYPE = { PREVIEW: 'preview', BUTTON: 'button' } as const;
