import { begin } from './layer';

/** Reports that the phone's own side may collect. None is answered; a browser collects nothing. */
export const report = {
  logEvent(event: Record<string, unknown>): void {
    begin('report.logEvent', event);
  },

  setCrashUser(user_id: string): void {
    begin('report.setCrashUser', user_id);
  },

  askReview(user_id: string): void {
    begin('report.askReview', user_id);
  },
};
