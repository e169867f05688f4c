/*
 * Shows single links and the link list of a person. When the module loads, it answers
 * navigateToUrl with an alert, so a link that goes through that call shows its address instead of
 * leaving the gallery.
 */
import { View } from 'react-native';
import { serveFeatureCalls } from '../../src/app/testing/serveFeatureCalls';
import { DetailSection } from '../../src/components/cards/DetailSection';
import { LinkWithIcon } from '../../src/components/links/LinkWithIcon';
import { UserLinks } from '../../src/components/links/UserLinks';
import { showAlert } from '../../src/platform/dialogs/dialog';
import type { Examples } from '../examples';
import { samplePicture } from '../samplePicture';

serveFeatureCalls({
  navigateToUrl: async (url) => showAlert('The app opens', url),
});

/**
 * The addresses differ in form on purpose of the comparison: some have a host and path, the
 * twitter entry is a bare name, and 'website' occurs twice. The type therefore can't identify an
 * entry; the id does.
 */
const data = [
  { id: 1, type: 'linkedin', url: 'linkedin.example/ada' },
  { id: 2, type: 'facebook', url: 'facebook.example/ada' },
  { id: 3, type: 'twitter', url: 'ada' },
  { id: 4, type: 'website', url: 'ada.example.org' },
  { id: 5, type: 'website', url: '' },
];

/**
 * The same data is drawn twice, inside a section and with inLine, so the two layouts can be
 * compared.
 */
export const links: Examples = {
  'Links of a page': () => (
    <View>
      <LinkWithIcon
        title="Practical information"
        url="https://example.org"
        imageUrl={samplePicture('#12355b', '#0b7a75').uri}
      />
      <LinkWithIcon title="Members' area" url="https://example.org" authOnly />
      <LinkWithIcon
        title="With a password (1234)"
        url="https://example.org"
        hasPassword
        password="1234"
      />
    </View>
  ),
  'A person on the web': () => (
    <DetailSection title="Contact details">
      <UserLinks data={data} />
    </DetailSection>
  ),
  'In a row': () => <UserLinks data={data} inLine />,
};
