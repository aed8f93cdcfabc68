export const buttons = { no: 'No', yes: 'Yes', cancel: 'Cancel', understand: 'I understand' };
