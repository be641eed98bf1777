import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { getIsStillDownloading, getSelectedStructure } from '../selectedTrack';
import type { Track } from '../track';
import { samplesOf } from './phoneSeries';
import {
  FIRST_OF_PHONE,
  FIRST_OF_TRIP,
  type PropertyItem,
  phoneProperties,
  sortLabelValueArray,
  tripProperties,
} from './properties';

export interface Properties {
  offered: PropertyItem[];
  /** The same by their names. */
  all: PropertyItem[];
  /** What is shown until the user chooses. */
  first: string | undefined;
}

/**
 * What can be shown: of the trip where its data are on the phone, else of the phone's own recording. Nothing of a track
 * that has only a way, as from another program.
 */
export const useProperties = (track: Track): Properties => {
  const structure = useSelector(getSelectedStructure);
  const isStillDownloading = useSelector(getIsStillDownloading);
  return useMemo(() => {
    if (samplesOf(track.speed_distribution).length === 0) {
      return { offered: [], all: [], first: undefined };
    }
    const ofTrip = track.sensor_data && !isStillDownloading ? tripProperties(structure) : [];
    const isTrip = ofTrip.length > 0;
    const offered = isTrip ? ofTrip : phoneProperties(track);
    const all = sortLabelValueArray(offered);
    const first = isTrip ? FIRST_OF_TRIP : FIRST_OF_PHONE;
    return { offered, all, first: all.some(({ value }) => value === first) ? first : all[0]?.value };
  }, [track, structure, isStillDownloading]);
};
