/** The local date, as midnight in UTC. Android and calendar files need it for all-day events. */
export const toUtcDay = (date: Date): Date =>
  new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()));
