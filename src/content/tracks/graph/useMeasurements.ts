import { ticks } from 'd3-array';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { getUserSettings } from '@/core/settings/selectors';
import type { UserSettings } from '@/core/settings/userSettings';
import { dispatchCatchError } from '@/core/telemetry/reports';
import type { GraphPoint, GraphPoints } from '@/design/graph/series';
import type { TimeWindow } from '@/design/graph/timeWindow';
import { getIsStillDownloading, getSelectedStructure } from '../selectedTrack';
import type { Track, TrackSample } from '../track';
import type { TripStructure } from '../trip/tripDatabase';
import { angleSeries } from './angles';
import { phonePoints, samplesOf } from './phoneSeries';
import { getLorvexUnitsScheme, getNonLorvexUnitsScheme, type Labels, TrackUnits } from './trackUnits';
import { getStartAndEnd, tripPoints } from './tripSeries';

interface Source {
  /** From the first to the last measurement. */
  reach: TimeWindow;
  labels: Labels;
  read: (field: string) => Promise<GraphPoint[]>;
}

const ofPhone = (samples: TrackSample[], settings: UserSettings): Source => ({
  reach: { from: samples[0]?.time ?? 0, to: samples.at(-1)?.time ?? 0 },
  labels: getNonLorvexUnitsScheme(settings),
  read: async (field) => phonePoints(samples, field, settings),
});

const ofTrip = async (
  tripId: string,
  structure: TripStructure,
  settings: UserSettings,
): Promise<Source | undefined> => {
  const edges = await getStartAndEnd(tripId);
  return (
    edges && {
      reach: { from: edges.start, to: edges.end },
      labels: getLorvexUnitsScheme(structure, settings),
      read: (field) => tripPoints(field, { tripId, structure, edges, settings }),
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

/** What a graph draws, and what its line has to say. */
export interface Series {
  points: GraphPoints;
  /** A value on the line as it was measured. */
  asMeasured: (value: number) => number;
  /** The values that the axis names. */
  marksBetween: (values: readonly [number, number]) => number[];
}

const plain = (points: GraphPoint[]): Series => ({
  points,
  asMeasured: (value) => value,
  marksBetween: ([least, most]) => ticks(least, most, 3),
});

const readAll = async ({ read, labels }: Source, fields: readonly string[]) =>
  new Map(
    await Promise.all(
      fields.map(async (field): Promise<[string, Series]> => {
        const points = await read(field);
        return [field, labels[field] === TrackUnits.angleDegree ? angleSeries(points) : plain(points)];
      }),
    ),
  );

const isSameTime = (one: TimeWindow | undefined, other: TimeWindow) =>
  one?.from === other.from && one.to === other.to;

/** The cursor, in the middle of the window, begins at the first measurement. */
const beginningOf = ({ from, to }: TimeWindow): TimeWindow => {
  const half = (to - from) / 2;
  return { from: from - half, to: from + half };
};

/**
 * What was measured along a track, each thing as a series, and the window that the user moves over all of them. Nothing
 * in the first moments.
 */
export const useMeasurements = (track: Track, fields: readonly string[]) => {
  const source = useSource(track);
  const [view, setView] = useState<{ reach: TimeWindow; window: TimeWindow }>();
  const [found, setFound] = useState<{ of: Source; series: ReadonlyMap<string, Series> }>();
  // The cloud's answer to a new name brings the same measurements once more: the window stays where it is.
  if (source && !isSameTime(view?.reach, source.reach)) {
    setView({ reach: source.reach, window: beginningOf(source.reach) });
  }
  useEffect(() => {
    let isWanted = true;
    if (source) {
      readAll(source, fields).then(
        (series) => isWanted && setFound({ of: source, series }),
        dispatchCatchError,
      );
    }
    return () => {
      isWanted = false;
    };
  }, [source, fields]);

  if (!view || !found || !isSameTime(view.reach, found.of.reach)) {
    return undefined;
  }
  const { reach, window } = view;
  return {
    reach,
    labels: found.of.labels,
    window,
    series: found.series,
    show: (next: TimeWindow) => setView({ reach, window: next }),
  };
};
