import fc from 'fast-check';
import { expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { saveUserTokens } from '@/core/rest/userTokens';
import { loginSuccess } from '@/core/session/authActions';
import { navigateToAutoRoute } from '../autoRoute/autoRouteActions';
import { transformRouteToLegsGroups } from '../legsGroups';
import type { Route } from '../route';
import { getRoutes } from '../routesState';
import { ModifyRouteElementOption, RoutePointVariant } from './editorOptions';
import * as actions from './editRouteActions';
import * as editor from './routeEditorState';
import { type Router, SimulatedRouteCloud, straightWay } from './testing/routeCloud';

const { Start, Destination } = RoutePointVariant;

/** What a sailor with a pencil would keep: each route by its name, as the longitudes of its points. */
interface Sketch {
  name: string;
  /** The newest last. */
  steps: number[][];
  /** Nothing would be lost with the editor. */
  isSaved: boolean;
}

const place = fc.nat(9);
const step = fc.oneof(
  { weight: 2, arbitrary: fc.record({ do: fc.constant('open' as const), index: place }) },
  { weight: 6, arbitrary: fc.record({ do: fc.constant('add' as const), index: place }) },
  { weight: 5, arbitrary: fc.record({ do: fc.constant('move' as const), index: place, times: fc.nat(2) }) },
  { weight: 3, arbitrary: fc.record({ do: fc.constant('delete' as const), index: place }) },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('change leg' as const), index: place }) },
  { weight: 5, arbitrary: fc.record({ do: fc.constant('undo' as const) }) },
  { weight: 6, arbitrary: fc.record({ do: fc.constant('save' as const), isRestless: fc.boolean() }) },
  {
    weight: 3,
    arbitrary: fc.record({
      do: fc.constant('router' as const),
      mood: fc.constantFrom('well' as const, 'slow' as const, 'lost' as const, 'refuses' as const),
    }),
  },
  { weight: 3, arbitrary: fc.record({ do: fc.constant('network' as const), isOnline: fc.boolean() }) },
  { weight: 2, arbitrary: fc.record({ do: fc.constant('lose' as const), answers: fc.nat(2) }) },
  { weight: 1, arbitrary: fc.record({ do: fc.constant('restart' as const) }) },
);
type Step = typeof step extends fc.Arbitrary<infer Value> ? Value : never;

const ROUTERS: Record<'well' | 'slow' | 'lost' | 'refuses', Router> = {
  well: straightWay,
  slow: (address) =>
    new Promise((resolve) => {
      setTimeout(() => resolve(straightWay(address)), 3000);
    }),
  lost: () => new Promise(() => {}),
  refuses: () => [400, {}],
};

const live = async (steps: Step[]) => {
  const cloud = new SimulatedRouteCloud();
  /** So many changes arrive without the phone's hearing of it. */
  let lost = 0;
  const answer = async (request: SentRequest): Promise<CloudAnswer> => {
    const taken = await cloud.answer(request);
    if (lost > 0 && request.method !== 'GET' && request.address.includes('/routes')) {
      lost -= 1;
      throw new TypeError('Network request failed');
    }
    return taken;
  };
  const signIn = async (run: Run, isOnline: boolean) => {
    run.store.dispatch(saveUserTokens({ token: 'token' }));
    run.phone.setOnline(isOnline);
    await vi.advanceTimersByTimeAsync(10);
  };
  let isOnline = true;
  let run = await Run.start({ answer });
  run.store.dispatch(loginSuccess({ _id: 'u', user_settings: {} }));
  await signIn(run, isOnline);

  const saved = new Map<string, number[]>();
  let drawn: Sketch | undefined;
  /** What a restart has interrupted, and nothing newer has taken the place of. */
  let left: { name: string; points: number[] } | undefined;
  let count = 0;
  const somewhere = () => {
    count += 1;
    return 10 + count / 100;
  };

  const settle = (time = 20) => vi.advanceTimersByTimeAsync(time);
  const send = (action: Parameters<Run['store']['dispatch']>[0], time?: number) => {
    run.store.dispatch(action);
    return settle(time);
  };
  const groups = () => editor.getRouteLegsGroups(run.state);
  const ends = (parts: Pick<ReturnType<typeof transformRouteToLegsGroups>, 'legsGroups' | 'routePlaces'>) => {
    const ids = [
      parts.legsGroups[0]?.routePlacesIds[0],
      ...parts.legsGroups.map(({ routePlacesIds }) => routePlacesIds.at(-1)),
    ];
    return ids.map((id) => parts.routePlaces[id ?? '']?.geometry.coordinates[0]);
  };
  const shown = () =>
    groups().length > 0
      ? ends({ legsGroups: groups(), routePlaces: editor.getRoutePlaces(run.state) })
      : [editor.getTempStartingPlace(run.state)?.geometry.coordinates[0]];
  /** The user waits for the router, but not for the cloud. */
  const untilRouted = async () => {
    while (editor.getAutoRouteLoadingState(run.state)) {
      await settle(1000);
    }
  };
  const note = (points: number[]) => {
    drawn?.steps.push(points);
    if (drawn) drawn.isSaved = false;
    // A point alone is no route yet that would take the place of another.
    if (points.length > 1) left = undefined;
  };

  const begin = async () => {
    const points = [somewhere(), somewhere()];
    await send(navigateToAutoRoute());
    if (left && !saved.has(left.name)) {
      expect(shown()).toEqual(left.points);
      drawn = { name: left.name, steps: [left.points], isSaved: false };
      left = undefined;
      await send(actions.onConfirmRoute());
      return;
    }
    left = undefined;
    await send(actions.onSelectPoint(Start, undefined, undefined, [points[0] ?? 0, 59]));
    await send(actions.onSelectPoint(Destination, undefined, undefined, [points[1] ?? 0, 59]));
    await send(actions.navigateToSetToFrom());
    await untilRouted();
    drawn = { name: `Way ${count}`, steps: [points], isSaved: false };
    run.store.dispatch(editor.setEditRouteData({ name: drawn.name }));
    await send(actions.onConfirmRoute());
  };

  const save = async () => {
    const points = drawn?.steps.at(-1) ?? [];
    // What the router couldn't find has to be settled first.
    while (editor.getIsAutorouteFailed(run.state)) {
      await send(actions.onSimplifyRouteLeg());
      note(points);
    }
    if (drawn && points.length > 1) {
      saved.set(drawn.name, points);
      drawn.isSaved = true;
    }
    run.store.dispatch(actions.onSaveAutoManulRoute());
  };

  const edit = async (next: Step, points: number[]) => {
    const at = 'index' in next ? next.index % points.length : 0;
    const idAt = (index: number) =>
      groups()[index]?.routePlacesIds[0] ?? groups().at(-1)?.routePlacesIds.at(-1) ?? '';
    if (next.do === 'add') {
      const position = somewhere();
      const group = groups()[at % Math.max(1, groups().length)];
      const line = group && { properties: { id: group.groupId } };
      note(points.toSpliced((group ? groups().indexOf(group) : 0) + 1, 0, position));
      await send(actions.onHandleAddPoint([position, 59], line));
    } else if (next.do === 'move' && points.length > 1) {
      const id = idAt(at);
      const position = somewhere();
      for (let time = 0; time < next.times; time += 1) {
        run.store.dispatch(actions.onHandleMovePoint([time, 59], id));
        // A leg by hand is there at once; for the router's way nobody waits any more.
        if (editor.getRouteEditHistory(run.state).length > (drawn?.steps.length ?? 0)) {
          note(points.with(at, time));
        }
      }
      note(points.with(at, position));
      await send(actions.onHandleMovePoint([position, 59], id));
    } else if (next.do === 'delete' && points.length > 1) {
      note(points.toSpliced(at, 1));
      await send(actions.onHandleDeletePoint(idAt(at)));
    } else if (next.do === 'change leg' && groups()[at]) {
      const group = groups()[at];
      const { Autoroute, Manual } = ModifyRouteElementOption;
      if (group) {
        note(points);
        await send(actions.onModifyRouteLegsGroup(group.type === 'Manual' ? Autoroute : Manual, group));
      }
    } else if (next.do === 'undo' && editor.isHistoryUndoAvailable(run.state)) {
      drawn?.steps.pop();
      run.store.dispatch(editor.undoHistory());
    }
    await untilRouted();
    expect(shown()).toEqual(drawn?.steps.at(-1));
  };

  for (const next of steps) {
    if (next.do === 'open') {
      const routes = getRoutes(run.state).toSorted((one, other) =>
        String(one.name) < String(other.name) ? -1 : 1,
      );
      const route = routes[next.index % Math.max(1, routes.length)];
      if (route) {
        run.store.dispatch(selectItemSuccess(toSelectedItem(route)));
        await send(actions.onEditRoute());
        const name = route.name ?? '';
        const asSaved = saved.get(name) ?? [];
        const isInterrupted = editor.getRouteEditHistory(run.state).length > 1;
        const points = left?.name === name ? left.points : asSaved;
        drawn = { name, steps: isInterrupted ? [asSaved, points] : [asSaved], isSaved: !isInterrupted };
        expect(shown()).toEqual(points);
        if (left?.name === name) {
          // Whoever opens it once more has closed it, and begins with what is saved.
          left = undefined;
        }
      }
    } else if (next.do === 'router') {
      cloud.router = ROUTERS[next.mood];
    } else if (next.do === 'network') {
      isOnline = next.isOnline;
      run.phone.setOnline(isOnline);
    } else if (next.do === 'lose') {
      lost = next.answers;
    } else if (next.do === 'restart') {
      run = await run.restart();
      const points = drawn?.steps.at(-1) ?? [];
      if (drawn && !drawn.isSaved) {
        left = points.length > 1 ? { name: drawn.name, points } : undefined;
      }
      drawn = undefined;
      await signIn(run, isOnline);
    } else {
      if (!drawn) {
        await begin();
      }
      if (next.do === 'save') {
        await save();
        await settle(next.isRestless ? 0 : 2000);
      } else {
        await edit(next, drawn?.steps.at(-1) ?? []);
      }
    }
    if (!editor.getIsDrawingRoute(run.state)) {
      drawn = undefined;
    }
  }

  lost = 0;
  run.phone.setOnline(true);
  await settle(600_000);
  const stored = (routes: readonly Route[]) =>
    routes.map((route) => [route.name, ends(transformRouteToLegsGroups(route))]).sort();
  const wanted = [...saved].sort();
  expect(run.state.offline.outbox).toEqual([]);
  expect(stored(getRoutes(run.state))).toEqual(wanted);
  expect(stored([...cloud.routes.values()])).toEqual(wanted);
  run.end();
};

it('brings to the cloud what the editor showed when it was saved, whatever happens on the way', async () => {
  await fc.assert(fc.asyncProperty(fc.array(step, { minLength: 5, maxLength: 40 }), live), { numRuns: 100 });
}, 300_000);
