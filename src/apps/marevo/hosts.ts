import type { HostRow } from '@/core/config/hosts';

/** Marevo's host constants. Each row gives the platform (`domain`) and the route prefix (`word`). */
export const hosts: HostRow[] = [
  { name: 'SVP_HOST', domain: 'academy', word: 'parents' },
  { name: 'T_HOST', domain: 'academy', word: 'tsapi' },
  { name: 'SV_HOST', domain: 'academy', word: 'selvo' },
  { name: 'RA_HOST', domain: 'academy', word: 'rvsapi' },
  { name: 'SVDA_HOST', domain: 'academy', word: 'dsapi' },
  { name: 'SVIAS_HOST', domain: 'academy', word: 'esapi' },
  { name: 'TRACE_HOST', domain: 'academy', word: 'traceV3' },
  { name: 'API_HOST', domain: 'academy', word: 'api' },
  { name: 'BV_HOST', domain: 'classroom', word: 'dsapi' },
  { name: 'DS2_HOST', domain: 'classroom', word: 'dsapi2' },
  { name: 'TMS_HOST', domain: 'classroom', word: 'tms' },
  { name: 'CP_HOST', domain: 'classroom', word: 'evaluation' },
  { name: 'E_HOST', domain: 'classroom', word: 'evaluation' },
  { name: 'BV3_HOST', domain: 'classroom', word: 'teachingV3' },
  { name: 'CB_HOST', domain: 'classroom', word: 'teachingV3' },
  { name: 'TRACE3_HOST', domain: 'classroom', word: 'traceV3' },
  { name: 'IAS_HOST', domain: 'classroom', word: 'esapi' },
  { name: 'REPOSITORIES_HOST', domain: 'classroom', word: 'repositories' },
  { name: 'SYSTEM_HOST', domain: 'classroom', word: 'system' },
  { name: 'PLAY_HOST', domain: 'classroom', word: 'tsapi' },
  { name: 'BARE_HOST', domain: 'classroom', word: '' },
  { name: 'RRT_HOST', domain: 'classroom', word: 'renrentong', isAtRoot: true },
];
