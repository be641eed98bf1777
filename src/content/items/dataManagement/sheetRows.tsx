import { type ComponentProps, Suspense } from 'react';
import type { RootMode } from '@/chart/modes/rootModes';
import type { SheetRow } from '@/chart/modes/sheetRow';
import { BottomSheetPositionKey } from '@/chart/modes/snapPoints';
import { lazyPart } from '@/core/lazyCode';
import { Waiting } from '@/core/navigation/screenLayout';
import { ListPopups } from '@/ui/popups/ListPopups';
import { DataManagementBottomBar } from './DataManagementBottomBar';
import { BinBackButton, DataManagementHeaderRight, DataManagementHeaderTitle } from './DataManagementHeader';
import { LIST_STEPS } from './steps';

const List = lazyPart(() => import('./DataManagementList'));

const listOf = (entity: ComponentProps<typeof List>['entity']) => () => (
  <Suspense fallback={<Waiting />}>
    <List entity={entity} />
  </Suspense>
);
const PlacesListScreen = listOf('places');
const RoutesList = listOf('routes');
const TracksList = listOf('tracks');

const contentOf = (mode: string) => {
  if (mode.includes('PLACES')) {
    return PlacesListScreen;
  }
  return mode.includes('ROUTES') ? RoutesList : TracksList;
};

/** The lists of the user's items, and what can be done from them. */
export const dataManagementBottomSheetRootModeConfig: Partial<Record<RootMode, SheetRow>> =
  Object.fromEntries(
    Object.entries(LIST_STEPS).map(([mode, { title, action, actionKey }]): [string, SheetRow] => [
      mode,
      {
        initialSnap: BottomSheetPositionKey.TOP,
        contentPadding: 0,
        customLeftIcon: action ? undefined : <BinBackButton />,
        customTitle: <DataManagementHeaderTitle title={title} />,
        // Each step has a header of its own, which looks anew what there is to do.
        customCloseIcon: <DataManagementHeaderRight key={mode} hideMenuIcon={actionKey !== undefined} />,
        Content: contentOf(mode),
        hasMapControls: true,
        BottomBarOverflow: action ? DataManagementBottomBar : ListPopups,
        hasOverflowOnSheet: true,
      },
    ]),
  );
