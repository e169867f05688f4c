import type { Database, ObjectOf } from '../platform/objectDatabase/objectDatabase';

// Names in quotes are values that releases deliver. Every field may be empty unless it is required.

const Feed = {
  key: 'relatedId',
  fields: {
    relatedId: { of: 'text', required: true }, // id of the event or society
    data: { of: 'text', required: true }, // JSON text: news messages with their read flags
  },
} as const;

/** The file of an event: its content, as released, and what the user keeps for it. */
export const EVENT_SCHEMAS = {
  PageFilters: {
    fields: {
      orderBy: { of: 'texts', entriesMayBeEmpty: true }, // field names
      typeId: { of: 'text' }, // Type to list; on programme pages the schedule or day Type
      groupBy: { of: 'text' }, // "day", "initial", "initialOrdering" or "classifier"
      // for groupBy "classifier": Type of the classifiers that form groups
      groupListByClassifierTypeId: { of: 'text' },
      relatedRelatedId: { of: 'text' }, // only objects classified under this id
      roleTypeId: { of: 'text' }, // only persons and institutions that hold this role
      classifierId: { of: 'text' }, // programme page: only timeslots with this classifier
    },
  },
  PageParams: {
    fields: {
      backgroundImageId: { of: 'text' },
      filter: { link: 'PageFilters' },
      groupedByTimeframe: { of: 'text' }, // programme list: "yes" puts all time frames in one list
      // programme grid: "byPlace" (default), "byClassifier" or "noGrouping"
      groupingOption: { of: 'text' },
      groupingValue: { of: 'text' }, // for "byClassifier": Type id of the classifiers
      // programme list without time frames; wins over groupedByTimeframe
      skipTimeframes: { of: 'boolean' },
      hasSearch: { of: 'boolean' },
      iconColors: { link: 'PageIconColors' },
      icons: { list: 'PageIcons' }, // on page "home": entries of the legacy menu
      navigationIcons: { list: 'PageIcons' }, // on page "home": the bottom tabs, in order
      info: { of: 'text' }, // text box above the rows of a list page
      initialItem: { of: 'integer' }, // tabs page: index of the tab first shown
      institutionId: { of: 'text' },
      items: { list: 'PageItem' }, // menu rows, tabs, slides or sponsor links, by page type
      objectId: { of: 'text' }, // the object that a details page shows
      sections: { list: 'Section' }, // types offered by floor plan, search and now-and-next pages
      sponsorId: { of: 'text' }, // Institution id
      title: { of: 'text' },
      webpageId: { of: 'text' },
      closeButton: { of: 'boolean' },
      nextPage: { link: 'NextPage' }, // carousel page that follows the intro pages
      alertOne: { link: 'PageParamAlert' }, // asked before a carousel plays
      // asked after a carousel; cancel hides that carousel for good
      alertTwo: { link: 'PageParamAlert' },
      useHomeIcon: { of: 'boolean' }, // carousel closes with a home icon
      auto: { of: 'boolean' }, // carousel slides advance by themselves
      // programme filters: Type ids of the classifiers offered
      webappfilters: { of: 'texts', entriesMayBeEmpty: true },
      nfText: { of: 'text' }, // shown when a now-and-next page finds nothing
      introText: { of: 'text' }, // shown above now-and-next rows and before a search
      // now-and-next page: also timeslots starting within this many minutes
      offset: { of: 'integer' },
      pinsVisible: { of: 'boolean' },
      filterClassifierId: { of: 'text' }, // now-and-next page: only timeslots with this classifier
      kovLinkTypeId: { of: 'text' }, // not read by the app
      feedPage: { link: 'FeedPage' }, // on page "home"
      banner: { link: 'Banner' }, // on page "home"
      coverImageId: { of: 'text' }, // on page "home": replaces the coverImageId of feedPage
      images: { list: 'PageImages' }, // carousel of a sponsor page
      layout: { of: 'text' }, // list page: "list" or "grid"
      mobileLayout: { of: 'text' }, // programme page: "list"; any other value shows the grid
      timeframes: { link: 'Timeframes' },
    },
  },
  PageItem: {
    fields: {
      authOnly: { of: 'boolean' },
      commonTitle: { of: 'text' }, // label of a menu row
      imageId: { of: 'text' }, // on a slide: used when backgroundImageId is empty
      isExternal: { of: 'boolean' }, // url opens outside the app
      link: { link: 'PageItemLink' },
      linkTitle: { of: 'text' },
      name: { of: 'text' }, // label of a tab or sponsor link
      page: { of: 'text' }, // tabs page: id of the page in the tab
      password: { of: 'text' },
      remove: { of: 'boolean' },
      screen: { of: 'text' },
      screenName: { of: 'text' }, // page name or object id to open
      title: { of: 'text' },
      url: { of: 'text' },
      backgroundImageId: { of: 'text' },
      timezone: { of: 'text' },
      order: { of: 'integer' },
      duration: { of: 'integer' }, // seconds; the first slide sets the pace for all
      start: { of: 'text' }, // ISO 8601; limits an intro slide only together with end
      end: { of: 'text' }, // ISO 8601; limits an intro slide only together with start
      relatedObjectId: { of: 'text' }, // object that the slide's save button saves
      typeId: { of: 'text' }, // sponsor link: Type of the object that contentId names
      contentId: { of: 'text' }, // sponsor link: object id or page name to open
      icon: { of: 'text' }, // sponsor link: Image id
    },
  },
  PageItemLink: {
    fields: {
      authOnly: { of: 'boolean' },
      hasPassword: { of: 'boolean' },
      isExternal: { of: 'boolean' }, // url opens outside the app
      linkTitle: { of: 'text' },
      linkType: { of: 'text' }, // "object" opens objectId, "page" opens screen, "url" opens url
      password: { of: 'text' },
      screen: { of: 'text' }, // page name
      url: { of: 'text' },
      name: { of: 'text' },
      _id: { of: 'text' }, // banner item: Image id
      objectId: { of: 'text' },
    },
  },
  Page: {
    key: 'id',
    fields: {
      contentKind: { of: 'text' }, // page type, such as "floorplan"; if missing, the delivered kind
      deleted: { of: 'boolean' },
      event: { of: 'text', required: true }, // event id
      id: { of: 'text', required: true },
      kind: { of: 'text', required: true },
      modified: { of: 'date' }, // not read by the app
      // pages are opened by it; "home" and "intro" are special
      name: { of: 'text', required: true },
      params: { link: 'PageParams' },
      // "pravik": signed-in users; other text: members of that user group
      accessRestrictions: { of: 'text' },
      isPasswordProtected: { of: 'boolean' },
      plainAccessPassword: { of: 'text' },
    },
  },
  PageIcons: {
    fields: {
      basisImage: { of: 'text' }, // not read by the app
      customLabel: { of: 'text' }, // comes before label; "*newline*" breaks the line
      iconBgColor: { of: 'text' }, // not read by the app
      iconColor: { of: 'text' },
      isExternal: { of: 'boolean' }, // url opens outside the app
      image: { of: 'text' }, // Image id
      password: { of: 'text' },
      resources: { list: 'Resource' },
      screen: { of: 'text' }, // page name; "home" opens the event's feed
      url: { of: 'text' }, // comes before screen
      linkTitle: { of: 'text' },
      class: { of: 'text' }, // icon name in the material community set
      label: { of: 'text' },
    },
  },
  PageIconColors: {
    fields: {
      iconColor: { of: 'text' },
      iconBgColor: { of: 'text' }, // not read by the app
    },
  },
  PageImages: {
    key: '_id',
    fields: {
      _id: { of: 'text', required: true }, // Image id
    },
  },
  NextPage: {
    fields: {
      name: { of: 'text' },
    },
  },
  PageParamAlert: {
    fields: {
      on: { of: 'boolean', required: true }, // the alert shows only with all four texts given
      cancel: { of: 'text' },
      confirm: { of: 'text' },
      text: { of: 'text' },
      title: { of: 'text' },
    },
  },
  FeedPage: {
    fields: {
      layout: { of: 'text' }, // "regular" (default) leaves room for the cover
      bgColor: { of: 'text' },
      coverImageId: { of: 'text' },
      searchPage: { of: 'text' }, // name of the page that the search icon opens
    },
  },
  Banner: {
    fields: {
      duration: { of: 'integer' }, // ms per item, default 1000
      order: { of: 'text' }, // "list" (default) starts at the first item, others at random
      items: { list: 'PageItemLink' },
    },
  },
  Frame: {
    fields: {
      start: { of: 'text' }, // hours and minutes, "HH:mm"; the night always starts at midnight
      end: { of: 'text' }, // not read: a frame ends where the next starts
      name: { of: 'text' },
    },
  },
  Timeframes: {
    fields: {
      night: { link: 'Frame' },
      morning: { link: 'Frame' },
      afternoon: { link: 'Frame' },
      evening: { link: 'Frame' },
    },
  },
  Classification: {
    fields: {
      _id: { of: 'text' }, // Classifier id; in links of persons and institutions a Link id
      kind: { of: 'text' },
      ordering: { of: 'integer' },
    },
  },
  Classifier: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      name: { of: 'text' },
      kind: { of: 'text' },
      orderingName: { of: 'text' },
      subNameDetail: { of: 'text' }, // second line in its details
      subNameList: { of: 'text' }, // second line of its row in lists
      info: { of: 'text' }, // HTML
      color: { of: 'text' },
      icon: { link: 'TagIcon' },
      params: { link: 'Params' },
      importedOT: { of: 'boolean' }, // not read by the app
      configuratorType: { of: 'text' }, // not read by the app
      deleted: { of: 'boolean' },
      type: { of: 'text' }, // id of its Type
      classifications: { list: 'Classification' },
      event: { of: 'text', required: true }, // event id
      isFavorite: { of: 'boolean' }, // true: saved; false: unsaved since; empty: neither
      timestamp: { of: 'text' }, // ISO 8601 time of the user's last change
      lastUpdate: { of: 'float' }, // timestamp in ms; 32 bits round it to multiples of 131072
      sentTimestamp: { of: 'text' }, // the timestamp of the last change that the platform has
    },
  },
  TagIcon: {
    fields: {
      type: { of: 'text' }, // "material" draws materialName, any other value the image
      imageId: { of: 'text' },
      materialName: { of: 'text' },
    },
  },
  Configuration: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      kind: { of: 'text' },
      name: { of: 'text', required: true }, // same as id
      value: { of: 'text' }, // JSON text: under the event id "argument", "style" or "string"
      event: { of: 'text', required: true }, // event id
    },
  },
  Feed,
  Floorplan: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      kind: { of: 'text' },
      name: { of: 'text', required: true },
      image: { of: 'text' }, // Image id
      type: { of: 'text', required: true }, // id of its Type
      event: { of: 'text', required: true }, // event id
      orderingName: { of: 'text' },
    },
  },
  Icon: {
    fields: {
      iconColor: { of: 'text' }, // the app never stores an Icon
      iconBgColor: { of: 'text' },
      basisImage: { of: 'text' },
      customLabel: { of: 'text' },
      image: { of: 'text' },
      resources: { list: 'Resource' },
      screen: { of: 'text' },
      sizeX: { of: 'integer' },
      sizeY: { of: 'integer' },
    },
  },
  Image: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      deleted: { of: 'boolean' },
      event: { of: 'text' }, // event id
      imageUrl: { of: 'text' }, // full address; comes before resources
      name: { of: 'text' },
      offline: { of: 'boolean' }, // the installation waits until it is loaded
      releaseExclude: { of: 'boolean' }, // not read by the app
      // the first tag decides whether the import preloads the image
      tags: { of: 'texts', entriesMayBeEmpty: true },
      resources: { list: 'Resource' },
      kind: { of: 'text' },
    },
  },
  Institution: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      kind: { of: 'text' },
      classifications: { list: 'Classification' },
      configuratorType: { of: 'text' }, // not read by the app
      deleted: { of: 'boolean' },
      event: { of: 'text', required: true }, // event id
      image: { of: 'text' }, // Image id
      importedOT: { of: 'boolean' }, // not read by the app
      info: { of: 'text' }, // HTML
      links: { list: 'Classification' }, // _id is a Link id
      locations: { list: 'Location' },
      name: { of: 'text' },
      params: { link: 'Params' },
      subNameDetail: { of: 'text' }, // second line in its details
      subNameList: { of: 'text' }, // second line of its row in lists
      type: { of: 'text' }, // id of its Type
      orderingName: { of: 'text' },
      isFavorite: { of: 'boolean' }, // true: saved; false: unsaved since; empty: neither
      timestamp: { of: 'text' }, // ISO 8601 time of the user's last change
      lastUpdate: { of: 'float' }, // timestamp in ms; 32 bits round it to multiples of 131072
      sentTimestamp: { of: 'text' }, // the timestamp of the last change that the platform has
    },
  },
  Link: {
    key: 'id',
    fields: {
      classifications: { list: 'Classification' },
      deleted: { of: 'boolean' },
      event: { of: 'text' }, // event id
      id: { of: 'text' },
      kind: { of: 'text' },
      locked: { of: 'boolean' }, // not read by the app
      mimeType: { of: 'text' },
      name: { of: 'text' },
      ordering: { of: 'integer' },
      type: { of: 'text' }, // id of its Type
      url: { of: 'text' },
      isFavorite: { of: 'boolean' }, // as delivered; users cannot save links
    },
  },
  Location: {
    fields: {
      _id: { of: 'text' }, // Place id
      ordering: { of: 'integer' },
    },
  },
  Notes: {
    key: 'objectId',
    fields: {
      content: { of: 'text', required: true }, // HTML; "" once the user deletes the note
      event: { of: 'text', required: true }, // event id
      type: { of: 'text' }, // Type id of the annotated object
      objectId: { of: 'text', required: true }, // the annotated object; one note each
      updatedAt: { of: 'date' },
      title: { of: 'text' }, // name of the annotated object
      date: { of: 'date' }, // start of the annotated timeslot
      contentKind: { of: 'text' }, // kind of the annotated object
      deleted: { of: 'boolean' }, // the record stays until a sync has reported the deletion
      timestamp: { of: 'text' }, // ISO 8601 time of the user's last change
      lastUpdate: { of: 'float' }, // timestamp in ms; 32 bits round it to multiples of 131072
      sentTimestamp: { of: 'text' }, // the timestamp of the last change that the platform has
      replaced: { of: 'texts' }, // marks of the contents that unsent changes have replaced
    },
  },
  Tab: {
    key: 'id',
    fields: {
      // such as "tabInfoRestrictedGroup", then "_" and the Type id
      id: { of: 'text', required: true },
      newName: { of: 'text' }, // not read by the app
      name: { of: 'text' },
      active: { of: 'boolean' },
      order: { of: 'integer' },
    },
  },
  Params: {
    fields: {
      id: { of: 'text' },
      ordering: { of: 'integer' },
      backgroundType: { of: 'text' }, // header background: "image", "video" or "hostedVideo"
      backgroundImage: { of: 'text' }, // Image id
      // on a Type: Image id for objects without a background
      defaultBackgroundImage: { of: 'text' },
      backgroundVideo: { of: 'text' }, // web address
      backgroundUrl: { of: 'text' }, // opened by a tap on the background image
      color: { of: 'text' },
      displayIcons: { of: 'boolean' }, // not read by the app
      hideBackgroundFromHeader: { of: 'boolean' }, // not read by the app
      hideLogoFromHeader: { of: 'boolean' }, // not read by the app
      hideLogoFromList: { of: 'boolean' },
      hidePlaceholders: { of: 'boolean' }, // on a Type: list rows without placeholder pictures
      icon: { of: 'text' }, // "material::" and an icon name, or an Image id
      icons: { of: 'texts', entriesMayBeEmpty: true },
      infotitle: { of: 'text' }, // not read by the app
      showClickBanner: { of: 'boolean' }, // on a Type: details use the banner layout
      showClickBooth: { of: 'boolean' }, // on a Type: its institutions open as exhibitor booths
      slideshow: { list: 'SlideShow' }, // carousel in the details header
      sponsoredBy: { of: 'text' }, // id of the sponsoring object
      highlighted: { of: 'boolean' }, // list row in the event's highlight colour
      searchableText: { of: 'text' }, // accent-free name and second lines, written by the import
      // on a place Type: "list_of_sessions", "description" or "institution_profile"
      placeType: { of: 'text' },
      previewType: { of: 'text' }, // on a Type: info as "preview" (default) or "button"
      isLargeCard: { of: 'boolean' },
      cardImage: { of: 'text' }, // Image id for a large card
      representatives: { list: 'Representatives' }, // platform users who speak for the institution
      tabRestrictionsWithOrder: { list: 'Tab' }, // on a Type: tabs of the details, sorted by order
      onDemandRecType: { of: 'text' },
      onDemandExternalLink: { of: 'text' },
      virtualSession: { of: 'text' }, // "on-demand" for a recording, "virtual" for a live session
      virtualSessionExternalLink: { of: 'text' },
      virtualSessionType: { of: 'text' }, // "Built-in virtual room" for the app's own room
      isExternalLink: { of: 'boolean' }, // externalLink is the room
      externalLink: { of: 'text' },
      onDemandLink: { of: 'text' }, // web address of the camera recording
      onDemandLinkScreen: { of: 'text' }, // web address of the screen recording
      roomType: { of: 'text' }, // such as "moderated", "roundTable" or "oneOnOne"
      videoUrl: { of: 'text' },
      websiteUrl: { of: 'text' },
      websiteName: { of: 'text' },
      contactPhoneNumber: { of: 'text' },
      contactEmail: { of: 'text' },
      contactFacebookUrl: { of: 'text' },
      contactTwitterUrl: { of: 'text' },
      contactLinkedinUrl: { of: 'text' },
      hasBusinessCardFeature: { of: 'boolean' },
      businessCardEmail: { of: 'text' }, // receives visitors' business cards
      registrationRequired: { of: 'boolean' },
      registrationUrl: { of: 'text' },
      // on a Type: user group id, or "pravikOnly" for signed-in users
      virtualRoomRestrictedGroup: { of: 'text' },
      // on a Type: user group id; -1 means any signed-in user
      tabInfoRestrictedGroup: { of: 'integer' },
      // on a Type: user group id; -1 means any signed-in user
      tabScheduleRestrictedGroup: { of: 'integer' },
      // on a Type: user group id; -1 means any signed-in user
      tabInteractiveRestrictedGroup: { of: 'integer' },
      // on a Type: user group id; -1 means any signed-in user
      tabResourcesRestrictedGroup: { of: 'integer' },
      virtualBannerImage: { of: 'text' }, // Image id
      // not read: virtualBannerLinkPageName names the target
      virtualBannerLinkPageId: { of: 'text' },
      // page name; object id when virtualBannerLinkPageType is "object"
      virtualBannerLinkPageName: { of: 'text' },
      // "object", other text for a page, empty for virtualBannerLinkUrl
      virtualBannerLinkPageType: { of: 'text' },
      virtualBannerLinkUrl: { of: 'text' },
      virtualBannerType: { of: 'text' }, // any value; without one no banner shows
    },
  },
  Representatives: {
    fields: {
      userId: { of: 'float' }, // platform user id; exact only up to 16777216
      firstName: { of: 'text', required: true },
      lastName: { of: 'text' },
      email: { of: 'text' },
    },
  },
  Person: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      kind: { of: 'text', required: true },
      classifications: { list: 'Classification' },
      configuratorType: { of: 'text' }, // not read by the app
      deleted: { of: 'boolean' },
      event: { of: 'text' }, // event id
      image: { of: 'text' }, // Image id
      importedOT: { of: 'boolean' }, // not read by the app
      info: { of: 'text' }, // HTML
      links: { list: 'Classification' }, // _id is a Link id
      locations: { list: 'Location' },
      name: { of: 'text' },
      orderingName: { of: 'text' },
      params: { link: 'Params' },
      subNameDetail: { of: 'text' }, // second line in its details
      subNameList: { of: 'text' }, // second line of its row in lists
      type: { of: 'text' }, // id of its Type
      isFavorite: { of: 'boolean' }, // true: saved; false: unsaved since; empty: neither
      timestamp: { of: 'text' }, // ISO 8601 time of the user's last change
      lastUpdate: { of: 'float' }, // timestamp in ms; 32 bits round it to multiples of 131072
      sentTimestamp: { of: 'text' }, // the timestamp of the last change that the platform has
      email: { of: 'text' },
      pravikId: { of: 'integer' }, // id of the platform user whom this person stands for
      ordering: { of: 'integer' },
    },
  },
  Place: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      kind: { of: 'text' },
      floorplan: { of: 'text' }, // Floorplan id
      positionX: { of: 'double' }, // fraction of the plan's width, from the left
      positionY: { of: 'double' }, // fraction of the plan's height, from the top
      name: { of: 'text' },
      orderingName: { of: 'text' },
      importedNot: { of: 'boolean' }, // not read by the app
      configuratorType: { of: 'text' }, // not read by the app
      deleted: { of: 'boolean' },
      type: { of: 'text' }, // id of its Type
      event: { of: 'text' }, // event id
      exhibitorId: { of: 'text' }, // Institution id
      // HTML; the import takes it from the delivered params.description
      description: { of: 'text' },
    },
  },
  Programelement: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      classifications: { list: 'Classification' },
      event: { of: 'text' }, // event id
      info: { of: 'text' }, // HTML
      kind: { of: 'text' },
      locations: { list: 'Location' },
      name: { of: 'text', required: true },
      orderingName: { of: 'text' },
      params: { link: 'Params' },
      parent: { of: 'text' }, // id of the enclosing Timeslot or Programelement
      roles: { list: 'Role' },
      subNameDetail: { of: 'text' }, // second line in its details
      subNameList: { of: 'text' }, // second line of its row in lists
      type: { of: 'text' }, // id of its Type
      isFavorite: { of: 'boolean' }, // true: saved; false: unsaved since; empty: neither
      isCheckin: { of: 'boolean' }, // same three states as isFavorite
      favoriteTimestamp: { of: 'text' }, // ISO 8601 time of the user's last change of isFavorite
      checkinTimestamp: { of: 'text' }, // the same of isCheckin
      deleted: { of: 'boolean' },
      timestamp: { of: 'text' }, // ISO 8601 time of the user's last change
      lastUpdate: { of: 'float' }, // timestamp in ms; 32 bits round it to multiples of 131072
      sentTimestamp: { of: 'text' }, // the timestamp of the last change that the platform has
      links: { list: 'RelatedLink' },
      posterPdf: { link: 'PosterPdf' },
    },
  },
  Query: {
    fields: {
      dummies: { list: 'Dummy' }, // not read by the app
      feature: { of: 'text' }, // "interactive" section: its feature, such as "chat" or "polling"
      linkedTo: { of: 'text' }, // not read by the app
      roleTypeId: { of: 'text' },
      typeId: { of: 'text' }, // Type to list; in an "evaluations" section the evaluation form
      setReminder: { of: 'boolean' }, // for an "evaluations" section
      name: { of: 'text' }, // name of the evaluation
    },
  },
  Dummy: {
    fields: {
      text: { of: 'text' },
    },
  },
  Resource: {
    fields: {
      devices: { of: 'texts' }, // each a device class, "_" and "port" or "land"
      file: { of: 'text' }, // file name on the configurator server
    },
  },
  RelatedOf: {
    groupedBy: 'objectId',
    fields: {
      objectId: { of: 'text', required: true }, // the classified object
      objectKind: { of: 'text', required: true },
      relatedId: { of: 'text', required: true }, // Classifier id
    },
  },
  Role: {
    fields: {
      ordering: { of: 'integer' },
      type: { of: 'text' }, // Type id of the role
      actor: { of: 'text' }, // Person or Institution id
    },
  },
  RolesOf: {
    groupedBy: 'objectId',
    fields: {
      objectId: { of: 'text', required: true }, // Timeslot or Programelement id
      objectKind: { of: 'text', required: true },
      actorId: { of: 'text', required: true }, // Person or Institution id
      roleTypeId: { of: 'text', required: true },
    },
  },
  Section: {
    fields: {
      query: { link: 'Query' },
      // children, roles, rolesOf, related, relatedOf, parent, details, interactive or evaluations
      kind: { of: 'text' },
      typeId: { of: 'text' }, // Type that a page offers; details read query.typeId instead
      title: { of: 'text' },
    },
  },
  SlideShow: {
    fields: {
      _id: { of: 'text' }, // Image id
      url: { of: 'text' }, // opened by a tap on the picture
    },
  },
  RelatedLink: {
    key: '_id',
    fields: {
      ordering: { of: 'integer' }, // shared by all objects that list this link
      _id: { of: 'text' }, // Link id
    },
  },
  PosterPdf: {
    fields: {
      deleted: { of: 'boolean' },
      mimeType: { of: 'text' },
      name: { of: 'text' },
      url: { of: 'text' },
    },
  },
  Timeslot: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      classifications: { list: 'Classification' },
      end: { of: 'text' }, // like start
      event: { of: 'text' }, // event id
      info: { of: 'text' }, // HTML
      kind: { of: 'text' },
      locations: { list: 'Location' },
      place: { link: 'Place' }, // Place of the first location, set after each import
      name: { of: 'text', required: true },
      orderingName: { of: 'text' },
      params: { link: 'Params' },
      parent: { of: 'text' }, // id of the enclosing Timeslot or Programelement
      schedule: { of: 'text' }, // id of the programme it belongs to
      roles: { list: 'Role' },
      start: { of: 'text' }, // ISO 8601 in UTC, compared as text
      subNameDetail: { of: 'text' }, // second line in its details
      subNameList: { of: 'text' }, // second line of its row in lists
      type: { of: 'text' }, // id of its Type
      image: { of: 'text' }, // Image id
      links: { list: 'RelatedLink' },
      isFavorite: { of: 'boolean' }, // true: saved; false: unsaved since; empty: neither
      isCheckin: { of: 'boolean' }, // same three states as isFavorite
      favoriteTimestamp: { of: 'text' }, // ISO 8601 time of the user's last change of isFavorite
      checkinTimestamp: { of: 'text' }, // the same of isCheckin
      deleted: { of: 'boolean' },
      timestamp: { of: 'text' }, // ISO 8601 time of the user's last change
      lastUpdate: { of: 'float' }, // timestamp in ms; 32 bits round it to multiples of 131072
      sentTimestamp: { of: 'text' }, // the timestamp of the last change that the platform has
      posterPdf: { link: 'PosterPdf' },
    },
  },
  Type: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      deleted: { of: 'boolean' },
      event: { of: 'text', required: true }, // event id
      invisibleSections: { list: 'Section' }, // not read by the app
      modified: { of: 'date' }, // not read by the app
      params: { link: 'Params' },
      plural: { of: 'text' },
      rootElement: { of: 'boolean' }, // not read by the app
      sections: { list: 'Section' }, // what the details of its objects show, in order
      singular: { of: 'text' }, // also identifies the special types "Sponsor" and "appointment"
      target: { of: 'text' }, // kind of its objects, such as "Timeslot"
      reverse: { of: 'text' }, // role type: heading of the sessions an actor takes part in
      hostCanOverridePoster: { of: 'boolean' }, // not read by the app
      displayPosterIcons: { of: 'boolean' },
      posterAvailableToAttendees: { of: 'boolean' },
    },
  },
  Webpage: {
    key: 'id',
    fields: {
      body: { of: 'text' }, // HTML; shown before html, and html before info
      kind: { of: 'text' },
      classifications: { list: 'Classification' },
      deleted: { of: 'boolean' },
      id: { of: 'text', required: true },
      html: { of: 'text' },
      imported: { of: 'boolean' }, // not read by the app
      lockedFields: { of: 'texts', entriesMayBeEmpty: true }, // not read by the app
      name: { of: 'text' },
      orderingName: { of: 'text' },
      subNameDetail: { of: 'text' }, // second line in its details
      subNameList: { of: 'text' }, // second line of its row in lists
      info: { of: 'text' }, // HTML
      params: { link: 'Params' },
      event: { of: 'text', required: true }, // event id
      type: { of: 'text' }, // id of its Type
    },
  },
  Appointment: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true }, // the same for both participants
      pravikId: { of: 'text' }, // the platform's own id of the appointment
      kind: { of: 'text' },
      start: { of: 'text' }, // ISO 8601
      end: { of: 'text' }, // ISO 8601
      event: { of: 'text' }, // event id
      description: { of: 'text' },
      location: { of: 'text' },
      buddyId: { of: 'text' }, // user id of the other participant
      title: { of: 'text', required: true },
      deleted: { of: 'boolean' }, // cancelled; the record stays until a sync has reported it
      timestamp: { of: 'text' }, // ISO 8601 time of the user's last change
      lastUpdate: { of: 'float' }, // timestamp in ms; 32 bits round it to multiples of 131072
      sentTimestamp: { of: 'text' }, // the timestamp of the last change that the platform has
      calendarEventId: { of: 'text' }, // entry in the device calendar
      accepted: { of: 'boolean' }, // by the other participant
      isVirtual: { of: 'boolean' },
      invitedBy: { of: 'text' }, // user id of the organiser, unless that is the member
    },
  },
  Rating: {
    key: 'objectId',
    fields: {
      objectId: { of: 'text', required: true }, // the rated object; one rating each
      rate: { of: 'integer' }, // 1 to 5; 0 once taken back
      timestamp: { of: 'text' }, // ISO 8601
      lastUpdate: { of: 'text' }, // timestamp in ms, as decimal text
      sentTimestamp: { of: 'text' }, // the timestamp of the last change that the platform has
      deleted: { of: 'integer' }, // 1 when rate is 0, else 0
      title: { of: 'text' }, // name of the rated object
    },
  },
} as const;

/** The file of the society, in use while no event is open. */
export const SOCIETY_SCHEMAS = {
  Feed,
  AnalyticsSample: {
    key: 'timestamp',
    fields: {
      timestamp: { of: 'text', required: true }, // ms since 1970, as decimal text
      name: { of: 'text', required: true },
      object: { of: 'text' }, // id of the object it is about
      arguments: { of: 'text' }, // JSON text; its ownerId names the event or society
    },
  },
} as const;

export type EventDatabase = Database<typeof EVENT_SCHEMAS>;
export type SocietyDatabase = Database<typeof SOCIETY_SCHEMAS>;

export type EventKind = keyof typeof EVENT_SCHEMAS;
export type EventObject<K extends EventKind> = ObjectOf<typeof EVENT_SCHEMAS, K>;

/** What members save, with the flag `isFavorite`, and where they check in, with `isCheckin`. */
export const FAVORITE_KINDS = [
  'Person',
  'Institution',
  'Classifier',
  'Programelement',
  'Timeslot',
] as const;
export const CHECKIN_KINDS = ['Programelement', 'Timeslot'] as const;

export type PageFilters = EventObject<'PageFilters'>;
export type PageParams = EventObject<'PageParams'>;
export type PageItem = EventObject<'PageItem'>;
export type PageItemLink = EventObject<'PageItemLink'>;
export type Page = EventObject<'Page'>;
export type PageIcons = EventObject<'PageIcons'>;
export type PageIconColors = EventObject<'PageIconColors'>;
export type PageImages = EventObject<'PageImages'>;
export type NextPage = EventObject<'NextPage'>;
export type PageParamAlert = EventObject<'PageParamAlert'>;
export type FeedPage = EventObject<'FeedPage'>;
export type Banner = EventObject<'Banner'>;
export type Frame = EventObject<'Frame'>;
export type Timeframes = EventObject<'Timeframes'>;
export type Classification = EventObject<'Classification'>;
export type Classifier = EventObject<'Classifier'>;
export type TagIcon = EventObject<'TagIcon'>;
export type Configuration = EventObject<'Configuration'>;
export type Feed = EventObject<'Feed'>;
export type Floorplan = EventObject<'Floorplan'>;
export type Icon = EventObject<'Icon'>;
export type Image = EventObject<'Image'>;
export type Institution = EventObject<'Institution'>;
export type Link = EventObject<'Link'>;
export type Location = EventObject<'Location'>;
export type Notes = EventObject<'Notes'>;
export type Tab = EventObject<'Tab'>;
export type Params = EventObject<'Params'>;
export type Representatives = EventObject<'Representatives'>;
export type Person = EventObject<'Person'>;
export type Place = EventObject<'Place'>;
export type Programelement = EventObject<'Programelement'>;
export type Query = EventObject<'Query'>;
export type Dummy = EventObject<'Dummy'>;
export type Resource = EventObject<'Resource'>;
export type RelatedOf = EventObject<'RelatedOf'>;
export type Role = EventObject<'Role'>;
export type RolesOf = EventObject<'RolesOf'>;
export type Section = EventObject<'Section'>;
export type SlideShow = EventObject<'SlideShow'>;
export type RelatedLink = EventObject<'RelatedLink'>;
export type PosterPdf = EventObject<'PosterPdf'>;
export type Timeslot = EventObject<'Timeslot'>;
export type Type = EventObject<'Type'>;
export type Webpage = EventObject<'Webpage'>;
export type Appointment = EventObject<'Appointment'>;
export type Rating = EventObject<'Rating'>;
export type AnalyticsSample = ObjectOf<typeof SOCIETY_SCHEMAS, 'AnalyticsSample'>;
