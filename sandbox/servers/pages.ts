import { html } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';
import { drawPage } from './drawPage.ts';

/** Plain pages in place of the websites that the other servers link to. */
export const pageRoutes: Routes = {
  'GET /*page': (_request, { page = '' }) =>
    html(drawPage(page.replaceAll('-', ' '), 'A page of the sandbox')),
};
