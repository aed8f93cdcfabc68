export { CodeCamera, readCode, useCameraAccess } from './CodeCamera';

export const HAS_TORCH = true;
