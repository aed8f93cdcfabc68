import { toUtcDay } from './toUtcDay';
import type { CalendarEvent } from './types';

const LONGEST_LINE_BYTES = 75;

const toStamp = (date: Date) => date.toISOString().replace(/[-:]|\.\d+/g, '');
/**
 * Escapes a text for an .ics file. Control characters become blanks, because calendar programs reject a file that
 * contains them.
 */
const escapeText = (text: string) =>
  text
    .replace(/[\\;,]/g, '\\$&')
    .replace(/\r?\n|\r/g, '\\n')
    .replace(/\p{Cc}/gu, ' ');

/** Splits a line that is too long. Each further line begins with a blank. */
function fold(line: string): string {
  const lines = [''];
  let length = 0;
  for (const letter of line) {
    const bytes = new TextEncoder().encode(letter).length;
    if (length + bytes > LONGEST_LINE_BYTES) {
      lines.push(' ');
      length = 1;
    }
    lines[lines.length - 1] += letter;
    length += bytes;
  }
  return lines.join('\r\n');
}

/** The event as a file of the iCalendar format. */
export function makeIcs(event: CalendarEvent, id: string, now = new Date()): string {
  const { title, startDate, endDate, allDay, notes, location, url, recurrence, alarms } = event;
  const toTime = (date: Date) =>
    allDay ? `;VALUE=DATE:${toStamp(toUtcDay(date)).slice(0, 8)}` : `:${toStamp(date)}`;
  const count = recurrence?.occurrence ? `;COUNT=${recurrence.occurrence}` : '';
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Kestrel Wallet//EN',
    'BEGIN:VEVENT',
    `UID:${id}`,
    `DTSTAMP:${toStamp(now)}`,
    `DTSTART${toTime(startDate)}`,
    // DTEND is exclusive. With it, an all-day event that ends on its first day would last no time.
    (!allDay || toTime(endDate) > toTime(startDate)) && `DTEND${toTime(endDate)}`,
    `SUMMARY:${escapeText(title)}`,
    notes && `DESCRIPTION:${escapeText(notes)}`,
    location && `LOCATION:${escapeText(location)}`,
    url && `URL:${url}`,
    recurrence && `RRULE:FREQ=${recurrence.frequency.toUpperCase()}${count}`,
    ...alarms.flatMap(minutes => [
      'BEGIN:VALARM',
      'ACTION:DISPLAY',
      `DESCRIPTION:${escapeText(title)}`,
      `TRIGGER:-PT${minutes}M`,
      'END:VALARM',
    ]),
    'END:VEVENT',
    'END:VCALENDAR',
    '',
  ];
  return lines
    .flatMap(line => (line === undefined || line === false ? [] : fold(line)))
    .join('\r\n');
}
