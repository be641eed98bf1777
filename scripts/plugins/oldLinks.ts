import { type ConfigPlugin, withMainActivity } from 'expo/config-plugins';

const ANCHOR = '    super.onCreate(null)\n  }\n';
const FORGETTING = `    // Whoever comes back from the list of recent applications has opened the link, file or message before.
    val isOld = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isOld || savedInstanceState != null) {
      intent.data = null
      // A message lies in these.
      intent.replaceExtras(null as android.os.Bundle?)
    }
`;
const TAKING = `
  // What opens the application after Android has ended it comes before the scripts can hear of it: they ask for it later.
  private var isShown = false

  override fun onResume() {
    super.onResume()
    isShown = true
  }

  override fun onNewIntent(intent: android.content.Intent) {
    if (!isShown) {
      setIntent(intent)
      expo.modules.notifications.service.delegates.ExpoNotificationLifecycleListener().onCreate(this, null)
    }
    super.onNewIntent(intent)
  }
`;
/** What stands in a project that is there already. */
const EARLIER = [
  / *\/\/[^\n]*\n *val isOld = [\s\S]*?\n {4}}\n/,
  /\n *\/\/[^\n]*\n *private var isShown = [\s\S]*? fun onNewIntent\([\s\S]*?\n {2}}\n/,
];

export const forgetOldIntent = (activity: string) => {
  const generated = EARLIER.reduce((text, earlier) => text.replace(earlier, ''), activity);
  if (!generated.includes(ANCHOR)) {
    throw new Error('The generated MainActivity has no place for what oldLinks.ts writes.');
  }
  return generated.replace(ANCHOR, FORGETTING + ANCHOR + TAKING);
};

/**
 * Android keeps what an application was first opened with, and hands it over again when its process has ended: also to
 * whoever opens a new link, which comes a moment later.
 */
export const withoutOldLinks: ConfigPlugin = (config) =>
  withMainActivity(config, (activity) => {
    activity.modResults.contents = forgetOldIntent(activity.modResults.contents);
    return activity;
  });
