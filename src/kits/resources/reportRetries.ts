/** Request options for a report of what a pupil has watched or done. A lost report is sent again, or it wouldn't count. */
export const reportRetries = { retryCount: 4, retryInterval: 2000 };
