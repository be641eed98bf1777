import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { getUserSettings } from '@/core/settings/selectors';
import type { UserSettings } from '@/core/settings/userSettings';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { lengthOf, type TimeWindow } from '@/design/graph/timeWindow';
import { getIsStillDownloading, getSelectedStructure } from '../selectedTrack';
import type { Track, TrackSample } from '../track';
import type { TripStructure } from '../trip/tripDatabase';
import { getNonLorvexItems, samplesOf } from './phoneSeries';
import { getLorvexUnitsScheme, getNonLorvexUnitsScheme, type Labels } from './trackUnits';
import { getLorvexItems, getStartAndEnd } from './tripSeries';

/** What was measured at one moment, by the names of the fields. */
export type Row = { time: number } & object;

interface Source {
  /** From the first to the last measurement. */
  reach: TimeWindow;
  labels: Labels;
  /** So many rows of a window, more or less. */
  read: (window: TimeWindow, limit: number) => Promise<Row[]>;
}

const ofPhone = (samples: TrackSample[], settings: UserSettings): Source => ({
  reach: { from: samples[0]?.time ?? 0, to: samples.at(-1)?.time ?? 0 },
  labels: getNonLorvexUnitsScheme(settings),
  read: async ({ from, to }, limit) => getNonLorvexItems(from, to, limit, samples, settings),
});

const ofTrip = async (tripId: string, lorvexUnits: TripStructure, userSettings: UserSettings) => {
  const edges = await getStartAndEnd(tripId);
  return (
    edges && {
      reach: { from: edges.start, to: edges.end },
      labels: getLorvexUnitsScheme(lorvexUnits, userSettings),
      read: ({ from, to }: TimeWindow, limit: number) =>
        getLorvexItems({ userSettings, lorvexUnits, tripId, start: from, end: to, limit }),
    }
  );
};

/** The sailing processor's measurements where they are on the phone, else the phone's own. */
const useSource = ({ sensor_data, speed_distribution }: Track): Source | undefined => {
  const settings = useSelector(getUserSettings);
  const structure = useSelector(getSelectedStructure);
  const isStillDownloading = useSelector(getIsStillDownloading);
  const tripId = isStillDownloading ? undefined : sensor_data?.tripId;
  const [source, setSource] = useState<Source>();
  useEffect(() => {
    let isWanted = true;
    const choose = async () => {
      const trip = tripId !== undefined && structure && (await ofTrip(tripId, structure, settings));
      if (isWanted) setSource(trip || ofPhone(samplesOf(speed_distribution), settings));
    };
    choose().catch(dispatchCatchError);
    return () => {
      isWanted = false;
    };
  }, [tripId, structure, settings, speed_distribution]);
  return source;
};

const around = (window: TimeWindow): TimeWindow => {
  const width = lengthOf(window);
  return { from: window.from - width, to: window.to + width };
};

/** Whether what was read is enough for a window: it reaches both sides, and isn't much too coarse. */
const isEnough = (read: TimeWindow, window: TimeWindow, reach: TimeWindow) =>
  read.from <= Math.max(window.from, reach.from) &&
  read.to >= Math.min(window.to, reach.to) &&
  lengthOf(read) <= 4 * lengthOf(window);

interface View {
  source: Source;
  window: TimeWindow;
  /** The window for which rows are read. */
  read: TimeWindow;
}

/** The cursor, in the middle of the window, begins at the first measurement. */
const beginningOf = (source: Source): View => {
  const { from, to } = source.reach;
  const half = (to - from) / 2;
  return { source, window: { from: from - half, to: from + half }, read: source.reach };
};

/** What was measured along a track around a window that the user moves. Nothing in the first moments. */
export const useMeasurements = (track: Track, limit: number) => {
  const source = useSource(track);
  const [view, setView] = useState<View>();
  const [rows, setRows] = useState<{ of: Source; rows: Row[] }>();
  if (source && view?.source !== source) {
    setView(beginningOf(source));
  }
  const read = view?.read;
  useEffect(() => {
    let isWanted = true;
    if (source && read) {
      // While others are read, and when they can't be, the former ones stay.
      source
        .read(read, limit)
        .then((found) => isWanted && setRows({ of: source, rows: found }), dispatchCatchError);
    }
    return () => {
      isWanted = false;
    };
  }, [source, read, limit]);

  if (!source || !view || rows?.of !== source) {
    return undefined;
  }
  return {
    reach: source.reach,
    labels: source.labels,
    window: view.window,
    rows: rows.rows,
    show: (window: TimeWindow) =>
      setView({
        source,
        window,
        read: isEnough(view.read, window, source.reach) ? view.read : around(window),
      }),
  };
};
