/** The app's fixed texts, by section and key: `appLabels.unlock.title`. */
export { default } from './sections';
export { common as commonLabel } from './sections/common';
