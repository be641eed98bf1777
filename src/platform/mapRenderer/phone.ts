import { LogManager, TransformRequestManager } from '@maplibre/maplibre-react-native';
import type { StartMapRenderer } from './mapRenderer';

export const startMapRenderer: StartMapRenderer = ({ accessToken, onLog }) => {
  LogManager.onLog(onLog);
  if (accessToken) {
    TransformRequestManager.addUrlSearchParam({ name: 'access_token', value: accessToken });
  }
};
