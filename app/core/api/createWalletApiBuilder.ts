import type { DefinitionType, EndpointBuilder } from '@reduxjs/toolkit/query';
import type { dynamicBaseQuery, WalletManagerApiTag } from './walletManagerApi';

type Builder = EndpointBuilder<typeof dynamicBaseQuery, WalletManagerApiTag, 'walletManagerApi'>;

/** Defines an endpoint in a file of its own, for `walletManagerApi.injectEndpoints` to add. */
export const createWalletApiBuilder: Builder = {
  query: definition => ({ ...definition, type: 'query' as DefinitionType.query }),
  infiniteQuery: definition => ({
    ...definition,
    type: 'infinitequery' as DefinitionType.infinitequery,
  }),
  mutation: definition => ({ ...definition, type: 'mutation' as DefinitionType.mutation }),
};
