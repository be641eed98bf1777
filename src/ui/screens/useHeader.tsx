import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { GorlinHeader } from '@/design';

/** Puts the screen's title over it, with the way back. */
export const useHeader = (title?: string) => {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    navigation.setOptions({ header: () => <GorlinHeader title={title} backAction={navigation.goBack} /> });
  }, [navigation, title]);
};
