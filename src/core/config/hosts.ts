/** A route prefix: a platform's domain and the word in front of every route. */
export interface HostRow {
  name: HostName;
  domain: 'classroom' | 'academy';
  word: string;
  /** Whose session its requests carry: the selected child's classroom session or the parent's. */
  family?: 'classroom' | 'academy';
}

export type HostName =
  | 'SV_HOST' | 'SVDA_HOST' | 'RA_HOST' | 'SVP_HOST' | 'SVIAS_HOST' | 'T_HOST' | 'SCAN_HOST'
  | 'BV_HOST' | 'DS2_HOST' | 'BV3_HOST' | 'CB_HOST' | 'TRACE3_HOST' | 'IAS_HOST' | 'CP_HOST'
  | 'E_HOST' | 'TMS_HOST' | 'P_HOST';

export type HostTable = Record<HostName, string> & {
  host: string;
  host_sv: string;
  OSS_URL: string;
  RRT_HOST: string;
  svHost: string[];
  bvHost: string[];
};

export function buildHostTable(rows: HostRow[], domain: string, academyDomain: string): HostTable {
  const host = `${domain}/index.php?`;
  const host_sv = `${academyDomain}/index.php?`;
  const prefix = (row: HostRow) => `${row.domain === 'academy' ? host_sv : host}r=${row.word}/`;
  const family = (name: HostRow['family']) => rows.filter((row) => row.family === name).map(prefix);
  const table = Object.fromEntries(rows.map((row) => [row.name, prefix(row)])) as Record<HostName, string>;
  return {
    ...table,
    host,
    host_sv,
    OSS_URL: `${table.SV_HOST}system/getStsAuthorize`,
    RRT_HOST: `${domain}?r=renrentong/`,
    svHost: family('academy'),
    bvHost: family('classroom'),
  };
}
