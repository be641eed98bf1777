import { Component } from 'react';
import { Provider } from 'react-redux';
import { devError } from '@/core/liveLog/developmentLog';
import { LogProvider } from '@/core/liveLog/LogProvider';
import { store } from '@/core/store/holder';
import { platform } from '@/platform';
import { handleOpenURL } from '../incomingLinks/handleOpenURL';
import { initializeBranch } from '../incomingLinks/referralLinks';
import { ThemedApp } from './ThemedApp';

/** The outermost component: it takes in the links that open the application. */
export class App extends Component {
  private readonly subscriptions: (() => void)[] = [];
  private isMounted = true;

  override async componentDidMount() {
    const { referralLinks, dynamicLinks, links, device } = platform();
    this.keep(initializeBranch());
    try {
      const parameters = await referralLinks.launchParameters();
      if (parameters?.['+clicked_branch_link']) {
        handleOpenURL(parameters, false, 'branch');
      }
    } catch (error) {
      devError('Error getting initial Branch params:', error);
    }
    this.keep(links.subscribe((address) => handleOpenURL(address, false, 'system')));
    this.keep(dynamicLinks.subscribe((_error, link) => link && handleOpenURL(link, false, 'firebase')));
    if (device.os === 'android') {
      links.launchAddress().then((address) => address && handleOpenURL(address, false, 'system'));
    }
    try {
      const link = await dynamicLinks.launchParameters();
      if (link) {
        handleOpenURL(link, false, 'firebase');
      }
    } catch (error) {
      devError('Error getting initial Firebase link:', error);
    }
  }

  override componentWillUnmount() {
    this.isMounted = false;
    for (const stop of this.subscriptions) {
      stop();
    }
  }

  private keep(stop: () => void) {
    // Answers may come after the end.
    if (this.isMounted) {
      this.subscriptions.push(stop);
    } else {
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
