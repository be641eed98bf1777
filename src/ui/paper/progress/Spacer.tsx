import { View } from 'react-native';

/** An empty square. */
export const Spacer = ({ size }: { size: number }) => <View style={{ width: size, height: size }} />;
