/*
 * Puts Swift code into the generated AppDelegate, right before it hands the launch to its
 * superclass, so that Expo's fetch gets sessions without a URL cache.
 */
import { type ConfigPlugin, withAppDelegate } from 'expo/config-plugins';

const ANCHOR = '    return super.application(application, didFinishLaunchingWithOptions: launchOptions)';
const SOURCE = `    ExpoFetchCustomExtension.setCustomURLSessionConfigurationProvider {
      let configuration = URLSessionConfiguration.default
      configuration.urlCache = nil
      return configuration
    }
`;

/** On iPhones `fetch` ignores its `cache` option, and the system would answer from what it keeps. */
export const withFreshAnswers: ConfigPlugin = (config) =>
  withAppDelegate(config, (delegate) => {
    const { contents } = delegate.modResults;
    // Without this check, a changed template would pass unnoticed: `replace` returns the text as
    // it was.
    if (!contents.includes(ANCHOR)) {
      throw new Error('The generated AppDelegate has no place for what freshAnswers.ts writes.');
    }
    // The anchor stays behind the inserted text, so a second run would find it and insert again.
    if (!contents.includes(SOURCE)) {
      delegate.modResults.contents = contents.replace(ANCHOR, `${SOURCE}\n${ANCHOR}`);
    }
    return delegate;
  });
