import { Camera, CameraView } from 'expo-camera';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { CodeReaderProps } from './codeReader';

const CameraReader = ({ round, onRead, onRefused }: CodeReaderProps) => {
  const [isAllowed, setIsAllowed] = useState(false);
  const read = useRef<number>(undefined);
  const refuse = useEffectEvent(onRefused);

  useEffect(() => {
    Camera.requestCameraPermissionsAsync().then(
      ({ granted }) => (granted ? setIsAllowed(true) : refuse()),
      () => refuse(),
    );
  }, []);

  return isAllowed ? (
    <CameraView
      style={StyleSheet.absoluteFill}
      barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
      onBarcodeScanned={({ data, raw }) => {
        // It tells of the same code many times a second.
        if (read.current !== round) {
          read.current = round;
          // On Android the other one is a text for people: of a Wi-Fi's code only the name.
          onRead(raw ?? data);
        }
      }}
    />
  ) : null;
};
export default CameraReader;
