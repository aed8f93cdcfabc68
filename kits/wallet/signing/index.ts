export { DefaultSigner } from './DefaultSigner';
