import { Platform } from 'react-native';
import { calendar } from './index.native';

const mockEvents: object[] = [];
jest.mock('expo-calendar', () => ({
  getCalendars: async () => [
    { allowsModifications: true, createEvent: (event: object) => mockEvents.push(event) },
  ],
}));

test('an all-day event keeps its local date on Android', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const day = { title: 'Quest', allDay: true, alarms: [15] };
  for (const hour of [0, 23]) {
    const startDate = new Date(2026, 11, 24, hour);
    await calendar.add({ ...day, startDate, endDate: startDate });
    expect(mockEvents.pop()).toMatchObject({
      startDate: new Date('2026-12-24T00:00Z'),
      endDate: new Date('2026-12-25T00:00Z'),
      timeZone: 'UTC',
    });
  }
});
