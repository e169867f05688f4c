export const VIRTUAL_SESSION_TYPE = { ON_DEMAND: 'on-demand', VIRTUAL: 'virtual' } as const;

export const VIRTUAL_ROOM_TYPE = {
  BUILT_IN: 'Built-in virtual room',
  MODERATED: 'moderated',
  ROUNDED: 'roundTable',
  ONE_ON_ONE: 'oneOnOne',
  EXTERNAL: 'External',
} as const;

export const VIRTUAL_MODERATED_ROOM_MODE = {
  PANEL_DISCUSSION: 'panelDiscussion',
  SPEAKER_AND_SLIDES: 'speakerAndSlides',
} as const;

/** A speaker, host or participant of a virtual session. */
export type VirtualEventUser = {
  id: number;
  UserId: number;
  VirtualEventSessionId: number;
  User?: { firstName?: string; lastName?: string; color?: string; imageUrl?: string };
  /** "presenter" and "moderator", in round tables "roundTableHost" and "roundTableParticipant". */
  role: string;
  isActive?: boolean;
  /** Camera and slides come from a recording. */
  hasVideoActive?: boolean;
  isVideoOn?: boolean;
  isMicrophoneOn?: boolean;
  rtmpInfo?: { uid?: number };
  uploadedPresentationUrl?: string;
  uploadedPresentationFilename?: string;
  audioRecordingInfo?: { duration?: number };
};

export type UploadedVideo = {
  id: string;
  videoUrl: string;
  playersInfo?: { player?: { uid?: number } }[];
};

/** The live room of a session, a programme element or a meeting. */
export type VirtualEventSession = {
  /** The backend's own number, not the content object's id; none for an object without a room. */
  id?: number | null;
  ExternalObject?: {
    id: number;
    EventId?: number;
    /** Id of the content object. */
    reference: string;
    title?: string;
  };
  Appointment?: { reference: string };
  VirtualEventUsers?: VirtualEventUser[];
  /** "broadcasting", "closed", or neither of the two. */
  status?: string;
  /** "panelDiscussion" or "speakerAndSlides". */
  mode?: string;
  roomType?: string;
  activeVideoId?: string | null;
  videoUrls?: (string | UploadedVideo)[];
  audioUrls?: unknown[];
  presentationPlaceholderUrl?: string | null;
  showChat?: boolean;
  showQA?: boolean;
  showAttendees?: boolean;
  showCaptions?: boolean;
  slidesVisible?: boolean;
  attendeeCaptionLanguages?: string[];
};

/** What is needed to join a room's video channel. */
export type VirtualEventToken = {
  appID: string;
  virtualEventToken: {
    id: number;
    accessToken: string;
    UserId: number;
    VirtualEventSessionId: number;
    role: string;
  } | null;
};

export type VirtualAttendees = {
  /** Of the whole room. */
  count: number | null;
  rows: { userId: number; firstName?: string; lastName?: string; imageUrl?: string }[];
};

export type VirtualChannelInfo = {
  channel_exist: boolean;
  mode: number;
  statusCode: number;
  total: number;
  users: number[];
  broadcasters: number[];
  audience: number[];
};
