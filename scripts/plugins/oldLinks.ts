import { type ConfigPlugin, withMainActivity } from 'expo/config-plugins';

const ANCHOR = '    super.onCreate(null)\n';
const SOURCE = `    // Whoever comes back from the list of recent applications has opened the link, file or message before.
    val isOld = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isOld || savedInstanceState != null) {
      intent.data = null
      // A message lies in these.
      intent.replaceExtras(null as android.os.Bundle?)
    }
`;
/** What stands in a project that is there already. */
const EARLIER = / *\/\/[^\n]*\n *val isOld = [\s\S]*?\n {4}}\n/;

export const forgetOldIntent = (activity: string) => {
  const generated = activity.replace(EARLIER, '');
  if (!generated.includes(ANCHOR)) {
    throw new Error('The generated MainActivity has no place for what oldLinks.ts writes.');
  }
  return generated.replace(ANCHOR, SOURCE + ANCHOR);
};

/** Android keeps what an application was first opened with, and hands it over again when its process has ended. */
export const withoutOldLinks: ConfigPlugin = (config) =>
  withMainActivity(config, (activity) => {
    activity.modResults.contents = forgetOldIntent(activity.modResults.contents);
    return activity;
  });
