/** The day on which a moment lies here, as Android and calendar files want a whole day: its midnight in UTC. */
export const toUtcDay = (date: Date): Date =>
  new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()));
