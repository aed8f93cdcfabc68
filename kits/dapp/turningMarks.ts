/** The characters that turn the reading direction: with them a text reads as another. */
export const TURNING_MARKS = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;
