import { File, FileChartColumn, FileSpreadsheet, FileText } from '@lucide/vue';
import type { Component } from 'vue';
import { decoded } from '@/core/text/decoded';

const documents: [endings: string[], icon: Component][] = [
  [['doc', 'docx'], FileText],
  [['xls', 'xlsx'], FileSpreadsheet],
  [['ppt', 'pptx'], FileChartColumn],
  [['pdf'], File],
];

/** Returns the icon for a document's file name, or undefined if the school doesn't accept its type. */
export const documentIcon = (name: string) =>
  documents.find(([endings]) => endings.some((ending) => name.endsWith(ending)))?.[1];

export const fileName = (address: string) => decoded(address.split(/[?#]/)[0]!.split('/').at(-1)!);
