import { Component } from 'react';
import { Provider } from 'react-redux';
import { devError } from '@/core/liveLog/developmentLog';
import { LogProvider } from '@/core/liveLog/LogProvider';
import { store } from '@/core/store/holder';
import { platform } from '@/platform';
import { hearLinks } from '../incomingLinks/hearLinks';
import { openLink } from '../incomingLinks/openLink';
import { ThemedApp } from './ThemedApp';

/**
 * The outermost component: it takes in the links that open the application. The address that launched it waits for the
 * first screens, see `RootNavigation`.
 */
export class App extends Component {
  private stopHearing?: () => void;

  override componentDidMount() {
    const { referralLinks, dynamicLinks } = platform();
    // Before anything is asked: on a weak line the answer takes its time.
    this.stopHearing = hearLinks();
    referralLinks
      .launchParameters()
      .then((link) => link?.['+clicked_branch_link'] && openLink(link, false, 'branch'))
      .catch((error) => devError('Error getting initial Branch params:', error));
    dynamicLinks
      .launchParameters()
      .then((link) => link && openLink(link, false, 'firebase'))
      .catch((error) => devError('Error getting initial Firebase link:', error));
  }

  override componentWillUnmount() {
    this.stopHearing?.();
  }

  override render() {
    return (
      <Provider store={store()}>
        <LogProvider>
          <ThemedApp />
        </LogProvider>
      </Provider>
    );
  }
}
