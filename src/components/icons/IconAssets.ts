/** The app's own icons. */
export const IconAssets = {
  chatOutline: require('../../../assets/icons/chat_outline.png'),
  sendOutline: require('../../../assets/icons/send_outline.png'),
  crown: require('../../../assets/icons/crown.png'),
  zuvo: require('../../../assets/icons/zuvo_icon.png'),
  checkIn: require('../../../assets/icons/check_in.png'),
  checkInOutline: require('../../../assets/icons/check_in_outline.png'),
  idBadgeOutline: require('../../../assets/icons/id_badge_outline.png'),
  deleteForever: require('../../../assets/icons/delete_forever.png'),
  playArrow: require('../../../assets/icons/play_arrow.png'),
  twitterX: require('../../../assets/icons/twitter-x.png'),
} as const;
