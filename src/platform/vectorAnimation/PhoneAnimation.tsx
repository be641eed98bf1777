import LottieView from 'lottie-react-native';
import { StyleSheet } from 'react-native';
import type { VectorAnimation } from './vectorAnimation';

const PhoneAnimation: VectorAnimation = ({ source }) => (
  <LottieView source={source} autoPlay loop resizeMode="contain" style={styles.whole} />
);
export default PhoneAnimation;

const styles = StyleSheet.create({ whole: { flex: 1 } });
