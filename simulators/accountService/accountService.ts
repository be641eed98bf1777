import type { Cloud } from '../cloud/cloud';
import { get, param, serve } from '../http/routes';
import { tripRoutes } from '../trips/tripData';
import { authorizeRoutes } from './authorizeRoutes';
import { People } from './people';
import { pushTokenRoutes } from './pushTokens';
import { type SignIn, tokenRoutes } from './tokenRoutes';
import { Vouchers } from './vouchers';

/** Signs people in for every brand's application (OpenID Connect, authorization code with PKCE). */
export const accountService = (cloud: Cloud) => {
  const people = new People(cloud);
  const codes = new Vouchers<SignIn>();

  return serve([
    ...tripRoutes(cloud),
    ...pushTokenRoutes(cloud),
    get('/:realm/.well-known/openid-configuration', (call) => {
      const issuer = `${call.url.origin}/account-service/${param(call, 'realm')}`;
      return Response.json({
        issuer,
        authorization_endpoint: `${issuer}/authorize`,
        token_endpoint: `${issuer}/token`,
        response_types_supported: ['code'],
        subject_types_supported: ['public'],
        id_token_signing_alg_values_supported: ['HS256'],
        code_challenge_methods_supported: ['S256'],
        scopes_supported: ['openid', 'profile', 'account', 'offline_access'],
      });
    }),
    ...authorizeRoutes(cloud, people, codes),
    ...tokenRoutes(cloud, people, codes),
  ]);
};
