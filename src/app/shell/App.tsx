import { Component } from 'react';
import { Provider } from 'react-redux';
import { devError } from '@/core/liveLog/developmentLog';
import { LogProvider } from '@/core/liveLog/LogProvider';
import { store } from '@/core/store/holder';
import { platform } from '@/platform';
import { handleOpenURL } from '../incomingLinks/handleOpenURL';
import { initializeBranch } from '../incomingLinks/referralLinks';
import { ThemedApp } from './ThemedApp';

/**
 * The outermost component: it takes in the links that open the application. The address that launched it waits for the
 * first screens, see `RootNavigation`.
 */
export class App extends Component {
  private readonly subscriptions: (() => void)[] = [];

  override componentDidMount() {
    const { referralLinks, dynamicLinks, links } = platform();
    // Before anything is asked: on a weak line the answer takes its time.
    this.subscriptions.push(
      initializeBranch(),
      links.subscribe((address) => handleOpenURL(address, false, 'system')),
      dynamicLinks.subscribe((_error, link) => link && handleOpenURL(link, false, 'firebase')),
    );
    referralLinks
      .launchParameters()
      .then((link) => link?.['+clicked_branch_link'] && handleOpenURL(link, false, 'branch'))
      .catch((error) => devError('Error getting initial Branch params:', error));
    dynamicLinks
      .launchParameters()
      .then((link) => link && handleOpenURL(link, false, 'firebase'))
      .catch((error) => devError('Error getting initial Firebase link:', error));
  }

  override componentWillUnmount() {
    for (const stop of this.subscriptions) {
      stop();
    }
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
