import { API as CONFIGURED, type ServiceAddresses } from '../config';

/** The endpoints, joined anew at each read from the host set of the moment. */
export class APIList {
  constructor(private readonly hosts: () => ServiceAddresses) {}

  get API_LIST() {
    return this.hosts();
  }
  get TOKENS() {
    return `${this.API_LIST.REST}/tokens`;
  }
  get OAUTH() {
    return `${this.API_LIST.REST}/oauth`;
  }
  get QUARN_CHECK() {
    return `${this.API_LIST.REST}/quarn/check_email`;
  }
  get QUARN_LOGIN() {
    return `${this.API_LIST.REST}/quarn/login`;
  }
  get ONE_TIME_TOKEN() {
    return `${this.API_LIST.REST}/one_time_token`;
  }
  get REGISTRATIONS() {
    return `${this.API_LIST.REST}/registrations`;
  }
  get USER() {
    return `${this.API_LIST.REST}/user`;
  }
  get ONE_TIME_LOGIN() {
    return `${this.API_LIST.REST}/one_time_login`;
  }
  get LOGIN_OPTIONS() {
    return `${this.API_LIST.RESTV2}/user/login_options`;
  }
  get USERS() {
    return `${this.API_LIST.REST}/users`;
  }
  get USERS_V2() {
    return `${this.API_LIST.RESTV2}/users`;
  }
  get PLACES() {
    return `${this.API_LIST.RESTV2}/places`;
  }
  get TRACKS() {
    return `${this.API_LIST.REST}/tracks`;
  }
  get SEARCH() {
    return this.API_LIST.SEARCH;
  }
  get AUTO_ROUTE() {
    return `${this.API_LIST.AUTO_ROUTE}/route`;
  }
  get CONNECTED_DEVICES() {
    return `${this.API_LIST.REST}/connected_devices`;
  }
  get PLACES_V3() {
    return `${this.API_LIST.RESTV3}/places`;
  }
  get TRACKS_V3() {
    return `${this.API_LIST.RESTV3}/tracks`;
  }
  get ROUTES_V4() {
    return `${this.API_LIST.RESTV4}/routes`;
  }
  get BULK_ROUTES_V4() {
    return `${this.API_LIST.RESTV4}/bulk/routes`;
  }
}

export const API = new APIList(() => CONFIGURED);
