import { type ConfigPlugin, withMainActivity } from 'expo/config-plugins';

const ANCHOR = '    super.onCreate(null)\n';
const SOURCE = `    // Whoever comes back from the list of recent applications has opened the link or file before.
    val isOld = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isOld || savedInstanceState != null) {
      intent.data = null
    }
`;

/** Android keeps what an application was first opened with, and hands it over again when its process has ended. */
export const withoutOldLinks: ConfigPlugin = (config) =>
  withMainActivity(config, (activity) => {
    const { contents } = activity.modResults;
    if (!contents.includes(ANCHOR)) {
      throw new Error('The generated MainActivity has no place for what oldLinks.ts writes.');
    }
    if (!contents.includes(SOURCE)) {
      activity.modResults.contents = contents.replace(ANCHOR, SOURCE + ANCHOR);
    }
    return activity;
  });
