import { SEARCH_URL } from 'app/core/config/buildConfig';
import {
  extractHostName,
  handleSubmitUri,
  isPageAddress,
  isSearchQuery,
  standardizedUri,
  toPublicAddress,
  toSuggestionQuery,
  validate,
} from './uris';

test.each([
  ['kestrel.example', false],
  ['//kestrel.example', true],
  ['https://a.b', false],
  ['https://a.b/', true],
  ['http://localhost:8082', true],
  ['https://kestrel.example/a b', false],
  [42, false],
])('%p has the form of a URL: %p', (value, isAddress) => {
  expect(validate(value)).toBe(isAddress);
});

test.each([
  ['https://www.a.example/b/', 'https://a.example/b'],
  [' https://a.example/www.b// ', 'https://a.example/b/'],
  // Another site than bank.example.
  ['https://bawww.nk.example', 'https://bawww.nk.example'],
  ['https://bank.www.example', 'https://bank.www.example'],
])('the key of %p is %p', (url, key) => {
  expect(standardizedUri(url)).toBe(key);
});

test.each([
  ['https://www.a.example:8080/b?www.c', 'a.example'],
  ['https://a.www.example', 'a.www.example'],
  ['https://bank.example@b.example/', 'b.example'],
  ['www.two words/', 'two words'],
  ['https://www.kestrel.example./', 'kestrel.example'],
])('%p has the host %p', (url, host) => {
  expect(extractHostName(url)).toBe(host);
});

const search = (text: string) => `${SEARCH_URL}/search?q=${text}`;

test.each([
  ['a host', ' www.a.example/ ', 'https://www.a.example/'],
  ['a host that begins with "http"', 'httpbin.example', 'https://httpbin.example'],
  ['a full URL', 'HTTP://a.example/b/', 'HTTP://a.example/b/'],
  ['the URL of a local host', 'http://printer/', 'http://printer/'],
  [
    'a host whose two hyphens an iPhone has replaced by a dash',
    'a—1.example/b—c',
    'https://a--1.example/b—c',
  ],
  [
    'a full URL whose two hyphens an iPhone has replaced by a dash',
    'https://a—1.example/',
    'https://a--1.example/',
  ],
  ['a URL after an invisible direction mark', '\u200ehttps://a.example/', 'https://a.example/'],
  [
    'text that is shown backwards, as another URL,',
    '\u202ea.example/moc.b',
    search(encodeURIComponent('\u202ea.example/moc.b')),
  ],
  ['a dash between words', 'dogs—and cats', search(encodeURIComponent('dogs—and cats'))],
  ['words', 'two words', search('two%20words')],
  ['text with "&" and "#"', 'a&b#c', search('a%26b%23c')],
  ['a sentence with a colon', 'http: what is it?', search('http%3A%20what%20is%20it%3F')],
  ['half an emoji', 'cat \ud83d', search('cat%20')],
  ['a number', '3.14', search('3.14')],
  ['a rating', '9.5/10', search('9.5%2F10')],
  ['a local IP address', '192.168.1.1/login', 'https://192.168.1.1/login'],
  ['a sum', '2+2.50', search('2%2B2.50')],
  [
    'a "javascript:" URL',
    'javascript:alert(document.domain)',
    search('javascript%3Aalert(document.domain)'),
  ],
  ['a "file:" URL', 'file:///a/b.html', search('file%3A%2F%2F%2Fa%2Fb.html')],
  ['a user name before a host', 'a.example@b.example', search('a.example%40b.example')],
])('typing %s into the address bar opens the right page', (_what, text, url) => {
  expect(handleSubmitUri(text)).toBe(url);
  expect(isPageAddress(url)).toBe(true);
});

test.each([
  ['two words', 'two words'],
  ['https://ann:pin@www.a.example/b?token=c#d', 'a.example'],
  ['a.example/b?token=c', 'a.example'],
  ['legal winner thank year wave sausage worth useful legal winner thank yellow', undefined],
  [`0x${'1f'.repeat(32)}`, undefined],
])('for %p, suggestions are fetched with the query %p', (text, query) => {
  expect(toSuggestionQuery(text)).toBe(query);
});

test("servers don't get the parts of a URL that could sign somebody in", () => {
  const url = 'https://ann:pin@a.example:8080/b?token=c#d';
  expect(toPublicAddress(url)).toBe('https://a.example:8080/b');
});

test('only result pages of the search service count as searches', () => {
  const results = search('kestrel');
  expect(isSearchQuery(results)).toBe(true);
  expect(isSearchQuery(SEARCH_URL)).toBe(false);
  expect(isSearchQuery(`https://a.example/?from=${results}`)).toBe(false);
  expect(isSearchQuery(results.replace('://', '://sites.'))).toBe(false);
  expect(isSearchQuery(results.replace('/search?', '/sites/search?'))).toBe(false);
});
