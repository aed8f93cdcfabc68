import { $webUrl, optional } from 'app/core/api/fields';
import { safeRequestPermissions } from 'app/core/permissions/safeRequestPermissions';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { DateTimeFormat, formatDateTime } from 'app/design-system/time/formatDateTime';
import { alert } from 'app/platform/alert';
import { calendar } from 'app/platform/calendar';
import type { CalendarEvent } from 'app/platform/calendar/types';
import { z } from 'zod';

const texts = appLabels.firstPartyPages.calendar;

/** Reads a date without a time as midnight in the device's time zone, not in UTC. */
const $text = z.string().transform(text => text.replace(/^\d{4}-\d\d-\d\d$/, '$&T00:00'));

/** The limits refuse a timestamp in microseconds, for example: no calendar reaches that far. */
const $date = z
  .union([$text, z.number()])
  .pipe(z.coerce.date<string | number>().min(new Date(0)).max(new Date('9999-12-30')));
const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

const $event: z.ZodType<CalendarEvent> = z
  .object({
    title: z.string().catch(''),
    startDate: $date,
    endDate: $date.optional(),
    allDay: optional(z.boolean()),
    notes: optional(z.string()),
    location: optional(z.string()),
    url: optional($webUrl),
    recurrenceRule: optional(
      z.object({
        frequency: z.enum(['daily', 'weekly', 'monthly', 'yearly']),
        occurrence: optional(z.int().positive()),
      }),
    ),
    alarms: optional(z.array(z.object({ date: z.union([z.number(), $date]) }))),
  })
  .transform(({ recurrenceRule, alarms = [], endDate, ...event }) => ({
    ...event,
    endDate: endDate ?? new Date(event.startDate.getTime() + HOUR_MS),
    recurrence: recurrenceRule,
    // In minutes before the event. Pages write minutes with either sign, or a date.
    alarms: alarms.map(({ date }) =>
      typeof date === 'number'
        ? Math.round(Math.abs(date))
        : Math.max(0, Math.round((event.startDate.getTime() - date.getTime()) / MINUTE_MS)),
    ),
  }));

/** Adds the event that a page describes, once the user agrees. Returns whether it was added. */
export async function addToCalendar(params: object): Promise<boolean> {
  const event = $event.safeParse(params).data;
  if (!event || !(await askToAdd(event))) return false;
  const statuses = await safeRequestPermissions(calendar.permission);
  if (statuses?.[calendar.permission.name] !== 'granted') {
    Toast.arise({ content: texts.refused, intent: 'warning' });
    return false;
  }
  try {
    await calendar.add(event);
  } catch (error) {
    Log.error('addEventToCalendar', error);
    Toast.arise({ content: texts.failed, intent: 'danger' });
    return false;
  }
  Toast.arise({ content: texts.added, intent: 'success' });
  return true;
}

const describe = ({ title, startDate, allDay, recurrence }: CalendarEvent): string => {
  const start = formatDateTime(startDate, allDay ? DateTimeFormat.SHORT_DATE : undefined);
  const when = recurrence ? `${start}, ${texts.repeats[recurrence.frequency]}` : start;
  return [title, when].filter(Boolean).join('\n');
};

const askToAdd = (event: CalendarEvent): Promise<boolean> =>
  new Promise(resolve =>
    alert({
      title: texts.question,
      message: describe(event),
      buttons: [
        { text: commonLabel.cancel, style: 'cancel', onPress: () => resolve(false) },
        { text: commonLabel.add, onPress: () => resolve(true) },
      ],
      // On Android, another alert replaces this one.
      onDismiss: () => resolve(false),
    }),
  );
