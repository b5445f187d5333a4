/** Names of the hosts on the classroom platform. A host is a server plus a route prefix. Each school may have its own server. */
export type ClassroomHost =
  | 'BV_HOST'
  | 'DS2_HOST'
  | 'BV3_HOST'
  | 'CB_HOST'
  | 'TRACE3_HOST'
  | 'IAS_HOST'
  | 'CP_HOST'
  | 'E_HOST'
  | 'TMS_HOST'
  | 'RRT_HOST'
  | 'REPOSITORIES_HOST'
  | 'SYSTEM_HOST'
  | 'PLAY_HOST'
  | 'BARE_HOST';

/** Names of the hosts on the academy platform. */
type AcademyHost =
  | 'SV_HOST'
  | 'SVDA_HOST'
  | 'RA_HOST'
  | 'SVP_HOST'
  | 'SVIAS_HOST'
  | 'T_HOST'
  | 'TRACE_HOST'
  | 'SCAN_HOST'
  | 'API_HOST'
  | 'SVWEB_HOST'
  | 'SVWEBC_HOST'
  | 'CC_HOST'
  | 'SHOP_HOST'
  | 'PARENTS_HOST';

export type HostName = ClassroomHost | AcademyHost;

/** Definition of a host: the platform's server, and the prefix in front of each route. */
export interface HostRow {
  name: HostName;
  domain: 'classroom' | 'academy';
  /** The route prefix, such as "teachingV3". Empty if the host has none. */
  word: string;
  /** True if requests go to the domain's root, without "/index.php". */
  isAtRoot?: boolean;
}

export type HostTable = Record<HostName, string>;

export const buildHostTable = (rows: HostRow[], domains: Record<HostRow['domain'], string>) =>
  Object.fromEntries(
    rows.map(({ name, domain, word, isAtRoot }) => [
      name,
      `${domains[domain]}${isAtRoot ? '' : '/index.php'}?r=${word && `${word}/`}`,
    ]),
  ) as HostTable;
