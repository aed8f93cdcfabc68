export { DefaultSigner } from './DefaultSigner';
export { hashTypedData, type TypedData } from './typedData';
