// What other areas use of the alerts. Everything else is reached by a route's name.
export { type AlertButtonItem, AlertSectionCard } from './email/AlertSectionCard';
export { type EmailAlertStatus, useEmailAlerts } from './email/useEmailAlerts';
