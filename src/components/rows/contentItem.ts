type Maybe<T> = T | null;

type ItemParams = {
  color?: Maybe<string>;
  /** "material::" and an icon name, or a picture's id. */
  icon?: Maybe<string>;
  highlighted?: Maybe<boolean>;
  /** Only of rows: cards and details keep it. */
  hideLogoFromList?: Maybe<boolean>;
  registrationRequired?: Maybe<boolean>;
  registrationUrl?: Maybe<string>;
  isLargeCard?: Maybe<boolean>;
  cardImage?: Maybe<string>;
};

/** An object of the event as rows read it: a live one, or a plain copy of some of its fields. */
export type ContentItem = {
  id?: Maybe<string>;
  kind?: Maybe<string>;
  name?: Maybe<string>;
  orderingName?: Maybe<string>;
  subNameList?: Maybe<string>;
  type?: Maybe<string>;
  image?: Maybe<string>;
  imageUrl?: Maybe<string>;
  params?: Maybe<ItemParams>;
  classifications?: Maybe<readonly { _id?: Maybe<string> }[]>;
  locations?: Maybe<readonly { _id?: Maybe<string> }[]>;
  place?: Maybe<{ name?: Maybe<string>; type?: Maybe<string> }>;
  start?: Maybe<string>;
  end?: Maybe<string>;
  posterPdf?: Maybe<{ name?: Maybe<string>; url?: Maybe<string> }>;
  /** Nothing on objects that cannot be saved. */
  isFavorite?: Maybe<boolean>;
  /** It starts with the item above it, whose time stands for both. */
  hideStart?: boolean;
  /** An entry in the schedule of another timeslot. */
  isScheduleChild?: boolean;

  // Classifiers
  color?: Maybe<string>;
  icon?: Maybe<{
    type?: Maybe<string>;
    imageId?: Maybe<string>;
    materialName?: Maybe<string>;
  }>;

  // Appointments
  title?: Maybe<string>;
  location?: Maybe<string>;
  deleted?: Maybe<boolean>;

  // Links
  url?: Maybe<string>;
  mimeType?: Maybe<string>;
  hasPassword?: Maybe<boolean>;
  password?: Maybe<string>;
};
