/** Names an event after its three parts, such as "click_settings_change-pin-lock-method". */
export function formatEvent(actionType: string, category: string, name: string): string {
  return [actionType, category, name].map(toKebabCase).join('_');
}

function toKebabCase(text: string): string {
  return text
    .replace(/['’]/g, '')
    .replace(/([a-z])([A-Z])/g, '$1 $2')
    .replace(/([A-Z])([A-Z][a-z])/g, '$1 $2')
    .split(/[\s_-]+/)
    .filter(Boolean)
    .join('-')
    .toLowerCase();
}
