/** The school stages. An account's is its `schoolTypeID`. */
export const SchoolStage = { primary: 1, junior: 2, senior: 3 } as const;

/** The status of a paid service, such as a membership or a course. */
export const ServiceStatus = { neverBought: 0, active: 1, expired: 2 } as const;
