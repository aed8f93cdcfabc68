import { makeIcs } from './makeIcs';

test("writes a valid iCalendar file, whatever the event's texts contain", () => {
  const file = makeIcs(
    {
      title: `Quest; day, one ${'ü'.repeat(40)}`,
      startDate: new Date('2026-12-24T18:00:00Z'),
      endDate: new Date('2026-12-24T19:00:00Z'),
      notes: 'First\0line\nEND:VEVENT',
      recurrence: { frequency: 'weekly', occurrence: 7 },
      alarms: [15],
    },
    'quest',
    new Date('2026-12-23T12:00:00Z'),
  );
  const lines = file.split('\r\n');
  expect(lines.every(line => new TextEncoder().encode(line).length <= 75)).toBe(true);
  expect(file.replaceAll('\r\n ', '').split('\r\n')).toEqual([
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Kestrel Wallet//EN',
    'BEGIN:VEVENT',
    'UID:quest',
    'DTSTAMP:20261223T120000Z',
    'DTSTART:20261224T180000Z',
    'DTEND:20261224T190000Z',
    `SUMMARY:Quest\\; day\\, one ${'ü'.repeat(40)}`,
    'DESCRIPTION:First line\\nEND:VEVENT',
    'RRULE:FREQ=WEEKLY;COUNT=7',
    'BEGIN:VALARM',
    'ACTION:DISPLAY',
    `DESCRIPTION:Quest\\; day\\, one ${'ü'.repeat(40)}`,
    'TRIGGER:-PT15M',
    'END:VALARM',
    'END:VEVENT',
    'END:VCALENDAR',
    '',
  ]);
});
