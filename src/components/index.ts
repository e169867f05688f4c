// The kit as screens take it. Inside `components` files import each other directly.

export { ActivityIndicator } from './icons/ActivityIndicator';
export { Icon } from './icons/Icon';

export { Image } from './images/Image';
export { ImageCarousel } from './images/ImageCarousel';
export { ImagePicker } from './images/ImagePicker';
export { ImageScaled } from './images/ImageScaled';
export { ImageViewer } from './images/ImageViewer';
export { ImageWithId } from './images/ImageWithId';
export { TagIcon } from './images/TagIcon';
export { ZoomableView } from './images/ZoomableView';

export {
  DetailsSubtitle,
  LargeText,
  MediumText,
  SmallText,
  XLargeText,
  XSmallText,
} from './text/texts';
export { CompleteProfileHeader, Subtitle, Title } from './text/headings';
export { LabelWithIcon } from './text/LabelWithIcon';

export { Badge } from './buttons/Badge';
export { ButtonGroup } from './buttons/ButtonGroup';
export { ButtonWithLeftIcon } from './buttons/ButtonWithLeftIcon';
export { CheckboxButton, RadioButton } from './buttons/choiceButtons';
export { DefaultButton } from './buttons/DefaultButton';
export { ExtendedTapAreaButton } from './buttons/ExtendedTapAreaButton';
export { IconWithDropdown } from './buttons/IconWithDropdown';
export { MenuButton } from './buttons/MenuButton';
export { NotificationIcon } from './buttons/NotificationIcon';
export { SaveButton } from './buttons/SaveButton';
// The view alone; the button that shows its hint once is the default export of TooltipButton.
export { TooltipButtonView as TooltipButton } from './buttons/TooltipButtonView';

export { Card } from './cards/Card';
export { Chip } from './cards/Chip';
export { Collapse } from './cards/Collapse';
export { CurrentUserCard } from './cards/CurrentUserCard';
export { DetailSection } from './cards/DetailSection';
export { NotesCard } from './cards/NotesCard';
export { SimpleCard } from './cards/SimpleCard';
export { Tag, TagRounded } from './cards/tags';

export { AlertModal } from './screen/AlertModal';
export { Container } from './screen/Container';
export { DismissKeyboard } from './screen/DismissKeyboard';
export { EmptyView } from './screen/EmptyView';
export { Error } from './screen/Error';
export { ErrorBoundary } from './screen/ErrorBoundary';
export { FullScreen } from './screen/FullScreen';
export { PasswordModal } from './screen/PasswordModal';
export { RightGroup } from './screen/RightGroup';
export { ScreenshotButton } from './screen/ScreenshotButton';
export { TermsModal } from './screen/TermsModal';
export { withDimensions } from './screen/withDimensions';

export { Dropdown, DropdownWithModal } from './inputs/Dropdown';
export { DropdownWithActionSheet } from './inputs/DropdownWithActionSheet';
export { FloatTextInput } from './inputs/FloatTextInput';
export { ImageCropper } from './inputs/ImageCropper';
export { MessageInput } from './inputs/MessageInput';
export { CheckBoxGroup, RadioGroup, RadioGroupHorizontal } from './inputs/OptionGroups';
export { SearchBar } from './inputs/SearchBar';
export { StarsGroup } from './inputs/StarsGroup';
export { TextArea } from './inputs/TextArea';
export { TextInput } from './inputs/TextInput';

export { Link } from './links/Link';
export { LinkWithIcon } from './links/LinkWithIcon';
export { UserLinks } from './links/UserLinks';

export { Arrow } from './people/Arrow';
export { AvatarCircle } from './people/AvatarCircle';
export { AvatarDefault } from './people/AvatarDefault';
export { AvatarPersonal } from './people/AvatarPersonal';
export { AvatarPravik } from './people/AvatarPravik';
export { ChangeAvatarOverlay } from './people/ChangeAvatarOverlay';
export { LegacyHomeIcon } from './people/LegacyHomeIcon';
export { UserStatus } from './people/UserStatus';

export { DateTabView } from './tabs/DateTabView';
export { TabPage, TabView } from './tabs/TabView';
export { TopTabView } from './tabs/TopTabView';

export { AudioControls } from './viewers/AudioControls';
export { PDFViewer } from './viewers/PDFViewer';
export { VideoPlayer } from './viewers/VideoPlayer';
export { WebView } from './viewers/WebView';

export { HTMLWrapper as HTML } from './html/HtmlWrapper';
export { actions, messages } from './richText/bridge';
export { RichTextEditor } from './richText/RichTextEditor';
export { RichTextToolbar } from './richText/RichTextToolbar';

export { Countries } from './lists/Countries';
export { GeneralList } from './lists/GeneralList';
export { Group } from './lists/Group';
export { InfoForList } from './lists/InfoForList';
export { Industry, PresentationList, UserDefault } from './lists/objectLists';
export { PravikUserList } from './lists/PravikUserList';
export { SectionHeader } from './lists/SectionHeader';
export { SelectionList } from './lists/SelectionList';
export { ActiveQuestions, Sponsors, Tags, Tracks, UserSessionChat } from './lists/smallLists';

export { ClassifierListItem } from './rows/ClassifierListItem';
export { DateTime } from './rows/DateTime';
export { InstitutionListItem } from './rows/InstitutionListItem';
export { ItemCard } from './rows/ItemCard';
export { LinkResourceItem } from './rows/linkRows';
export { ListItem } from './rows/ListItem';
export { NowBadge } from './rows/NowBadge';
export { PersonListItem } from './rows/PersonListItem';
export { PlaceListItem } from './rows/PlaceListItem';
export { TimeslotItem } from './rows/TimeslotItem';

export { ConversationListItem } from './people/ConversationListItem';
export { UserListItem } from './people/UserListItem';
