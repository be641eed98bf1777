import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { GraphBlock } from '../graph/GraphBlock';
import { getIsStillDownloading, getSelectedStructure } from '../selectedTrack';
import { setFieldsToCompare } from '../tracksActions';
import { getCompareDatasetFields } from '../tracksState';
import { firstFieldsToCompare } from './comparedFields';

const compareFirstFields = (): AppThunk => (dispatch, getState) => {
  dispatch(setFieldsToCompare(firstFieldsToCompare(getState())));
};

/** Several graphs of the selected track, one below the other. */
const CompareDataSets = () => {
  const dispatch = useAppDispatch();
  const fields = useSelector(getCompareDatasetFields);
  const structure = useSelector(getSelectedStructure);
  const isStillDownloading = useSelector(getIsStillDownloading);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other data offer other fields.
  useEffect(() => {
    dispatch(compareFirstFields());
  }, [dispatch, structure, isStillDownloading]);
  useEffect(
    () => () => {
      dispatch(setFieldsToCompare([]));
    },
    [dispatch],
  );
  return (
    <View style={styles.graphs}>
      <GraphBlock graphTypes={fields} />
    </View>
  );
};

export default CompareDataSets;

const styles = StyleSheet.create({ graphs: { paddingTop: 24 } });
