import { memo, useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { GOOGLE_API_KEY } from '@/core/config';
import { NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import {
  PaperCategoryTitle,
  PaperIcon,
  PaperProgress,
  PaperText,
  type ThemeProp,
  withTheme,
} from '@/ui/paper';
import { useHeader } from '@/ui/screens/useHeader';
import { WebPages } from '@/ui/web/WebPages';
import { CONTENT_YOUTUBE_VIDEOS_IDS } from './contentLinks';
import { contentDashboardVideoPlayed } from './helpEvents';
import { PageCover } from './PageCover';
import { generateYoutubeUrl } from './pageAddress';

interface Video {
  id: string;
  title: string;
}

interface VideoAnswer {
  items: { id: string; snippet: { title: string } }[];
}

export const callGetYoutubeDataByIds = (ids: readonly string[]) =>
  networkRequest<VideoAnswer>(
    API.API_LIST.YOUTUBE,
    HTTP_METHODS.GET,
    {},
    {
      id: ids.join(','),
      key: GOOGLE_API_KEY,
      part: 'snippet',
    },
  );

/** Hides what the player lays over a video, and tells when it is started. */
const PLAYER_SCRIPT = `(() => {
  const style = document.createElement('style');
  style.textContent = '.ytp-show-cards-title, .ytp-show-tiles { display: none !important }';
  document.head.append(style);
  document.querySelector('.ytp-large-play-button.ytp-button')
    ?.addEventListener('click', () => window.ReactNativeWebView.postMessage(''));
})()`;

const VideoRow = memo(
  withTheme(function VideoRow({ theme: { colors }, id, title }: Video & ThemeProp) {
    const dispatch = useAppDispatch();
    const [isLoading, setLoading] = useState(true);
    const address = generateYoutubeUrl(id);
    return (
      <View style={styles.row}>
        <View style={styles.heading}>
          <PaperIcon name="play-circle" size={45} color={colors.primary} />
          <PaperText style={styles.title}>{title}</PaperText>
        </View>
        <View style={styles.player}>
          <WebPages
            address={address}
            mayOpen={(other) => other === address}
            onPage={(page) => {
              setLoading(page.isLoading);
              if (!page.isLoading) {
                page.run?.(PLAYER_SCRIPT);
              }
            }}
            onMessage={() => dispatch(contentDashboardVideoPlayed(title))}
          />
          {isLoading ? <PageCover /> : null}
        </View>
      </View>
    );
  }),
);

/** The videos that the edition's users watch most. */
const ContentVideosScreen = () => {
  useHeader(t('content_dashboard_video'));
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const [videos, setVideos] = useState<Video[]>([]);
  const ids = CONTENT_YOUTUBE_VIDEOS_IDS[NATIVE_APP_IDENTIFIER];
  const [isLoading, setLoading] = useState(ids !== undefined);
  useEffect(() => {
    if (ids) {
      callGetYoutubeDataByIds(ids)
        .then(({ items }) => setVideos(items.map(({ id, snippet }) => ({ id, title: snippet.title }))))
        .catch(dispatchCatchError)
        .finally(() => setLoading(false));
    }
  }, [ids]);
  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      <PaperProgress indeterminate active={isLoading} />
      <FlatList
        data={videos}
        keyExtractor={({ id }) => id}
        initialNumToRender={3}
        windowSize={3}
        contentContainerStyle={styles.list}
        ListHeaderComponent={
          <PaperCategoryTitle
            title={t('devices_videos_popular')}
            size="medium"
            containerStyle={styles.heading}
          />
        }
        renderItem={({ item }) => <VideoRow {...item} />}
      />
    </View>
  );
};
export default ContentVideosScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  row: { height: 300 },
  heading: { flexDirection: 'row', alignItems: 'center', padding: 16 },
  title: { flex: 1, marginLeft: 16 },
  player: { flex: 1 },
});
