import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { HelpPage, useHelpHeader } from './HelpPage';
import { HelpRows } from './HelpRows';

/** What the maker has about the managed device: to be seen, or to be read. */
const UserDocumentationScreen = () => {
  useHelpHeader(t('device_screens.user_documentation_screen.header_title'));
  return (
    <HelpPage>
      <HelpRows
        options={[
          {
            title: t('device_screens.user_documentation_screen.videos_option'),
            onPress: () => navigationUtils.navigate('VideoListScreen'),
          },
          {
            title: t('device_screens.user_documentation_screen.manuals_option'),
            onPress: () => navigationUtils.navigate('DocumentListScreen'),
          },
        ]}
      />
    </HelpPage>
  );
};
export default UserDocumentationScreen;
