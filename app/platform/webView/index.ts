export { PageFrame as WebView } from './PageFrame';
