/**
 * Supplies the two answers of a prompt that confirms a deletion.
 */
export const prompt = { cancelBtn: 'No, please cancel', deleteBtn: 'Yes, delete now' };
