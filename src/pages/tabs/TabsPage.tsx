import { useEffect, useState, type ReactNode } from 'react';

import { useRunAfterInteractions } from '../../app/hooks/useRunAfterInteractions';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Container } from '../../components/screen/Container';
import { TabPage, TabView } from '../../components/tabs/TabView';
import { Palette } from '../../components/theme/palette';
import { asyncForEach } from '../../content/queries/detailItem';
import { getPageWithId } from '../../content/queries/pages';
import type { Page } from '../../content/schemas';

type Tab = { page: Page; title: string };

/** The tabs whose pages exist. */
async function readTabs({ params }: Page): Promise<Tab[]> {
  const tabs: Tab[] = [];
  await asyncForEach(params?.items, async ({ page: id, name }) => {
    const page = id && (await getPageWithId(id));
    if (page) tabs.push({ page, title: name ?? '' });
  });
  return tabs;
}

type TabsPageProps = {
  data: Page;
  /** Shows a page of any kind, once the user may see it. */
  renderPage: (page: Page) => ReactNode;
};

/** Several pages side by side. */
export function TabsPage({ data, renderPage }: TabsPageProps) {
  const [tabs, setTabs] = useState<Tab[]>();
  // Each page asks for its own password, also while another one is in front. That one comes first.
  const [drawsAll, setDrawsAll] = useState(false);
  useRunAfterInteractions(() => setDrawsAll(true));
  useEffect(() => {
    readTabs(data).then(setTabs, () => setTabs([]));
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the tabs are read once
  }, []);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {tabs?.length === 0 && <ActivityIndicator />}
      {!!tabs?.length && (
        <TabView
          initialItemIndex={data.params?.initialItem ?? 0}
          lazyPreloadDistance={drawsAll ? tabs.length : 0}
        >
          {tabs.map(({ page, title }, index) => (
            <TabPage key={index} tabLabel={title}>
              {renderPage(page)}
            </TabPage>
          ))}
        </TabView>
      )}
    </Container>
  );
}
