import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';

import { useRunAfterInteractions } from '../../app/hooks/useRunAfterInteractions';
import { translate } from '../../app/texts/TranslationService';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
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
    if (page) tabs.push({ page, title: name || page.params?.title || '' });
  });
  return tabs;
}

type TabsPageProps = {
  data: Page;
  /** Shows a page of any kind, once the user may see it. */
  renderPage: (page: Page) => ReactNode;
};

/** Ids of the tabs pages around this one. */
const PagesAround = createContext<readonly (string | null | undefined)[]>([]);

/** Several pages side by side. One that holds itself, at any depth, would never end. */
export function TabsPage({ data, renderPage }: TabsPageProps) {
  const around = useContext(PagesAround);
  const [pages] = useState(() => [...around, data.id]);
  const [tabs, setTabs] = useState<Tab[]>();
  // Each page asks for its own password, also while another one is in front. That one comes first.
  const [drawsAll, setDrawsAll] = useState(false);
  useRunAfterInteractions(() => setDrawsAll(true));
  useEffect(() => {
    readTabs(data).then(
      (found) => setTabs(found.filter(({ page }) => !pages.includes(page.id))),
      () => setTabs([]),
    );
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the tabs are read once
  }, []);
  return (
    <Container backgroundColor={Palette.WHITE}>
      {tabs?.length === 0 && (
        <EmptyView title={translate('itemGoneMessage')} showTapToRefresh={false} />
      )}
      {!!tabs?.length && (
        <PagesAround value={pages}>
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
        </PagesAround>
      )}
    </Container>
  );
}
