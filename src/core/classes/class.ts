import { defineStore } from 'pinia';
import { ref } from 'vue';
import { $request, type ReplyEnvelope } from '../requests';
import { appConf } from '../config/appConf';
import { sessions } from '../session/sessions';
import { lokiService, serviceManager } from '../storage';

export interface SchoolClass {
  classid?: string | number;
  [field: string]: any;
}

export interface Member {
  uid: string | number;
  name: string;
  /** 1 student, 2 teacher. */
  type: number;
  parent?: Member[];
  [field: string]: any;
}

export interface SubjectsOfSchoolType {
  schoolType: number;
  subject: { id?: string | number; name?: string; [field: string]: any }[];
}

type Members = Record<string, Member>;

const student = 1;

/** What each mode of `getList` asks the platform to add to the classes. */
const flagsByMode: Record<number, Record<string, true>> = {
  1: {},
  2: { isGroup: true },
  3: { isCount: true },
  4: { isGroup: true, isCount: true },
  5: { isGroup: true, isCount: true, isCountStudent: true },
};

/** The selected child's classes, their members and the subjects of each school type. */
export const useClass = defineStore('$class', () => {
  const friends = ref<Members>(lokiService.getUserKey('friends', {}));
  let flags: Record<string, true> = {};

  async function getList(mode: keyof typeof flagsByMode): Promise<SchoolClass[]> {
    // Once asked for, an addition stays.
    flags = { ...flags, ...flagsByMode[mode] };
    const status = { ...flags, ssk: sessions.child?.bvinfo?.ssk };
    const { data } = await $request.jsonp<{ class?: SchoolClass[] }>('class/getList', status);
    const list = data?.class ?? [];
    lokiService.setUserKey('classInfo', { list, status });
    return list;
  }

  /** Keeps people, by classroom uid, for the screens that show who wrote or sent something. */
  function remember(people: Members) {
    friends.value = { ...friends.value, ...people };
    lokiService.setUserKey('friends', friends.value);
  }

  /** A class's members; students' parents are met along the way. */
  async function getMembers(params: { classid: string | number; type?: number }): Promise<ReplyEnvelope<{ member: Members }>> {
    const reply = await $request.jsonp<{ member: Members }>('class/getMember', params);
    const members = { ...reply.data.member };
    for (const member of Object.values(reply.data.member ?? {})) {
      if (member.type === student) member.parent?.forEach((parent) => (members[parent.uid] = parent));
    }
    lokiService.setUserKey('members', { ...lokiService.getUserKey('members', {}), [params.classid]: members });
    remember(members);
    return reply;
  }

  const getAllSubject = async () =>
    (await $request.jsonp<{ list: SubjectsOfSchoolType[] }>('prepare/getSubjectBySchoolType', { _host: appConf.BV3_HOST })).data.list;

  function clearCache() {
    flags = {};
    friends.value = {};
  }

  serviceManager.addService({ clearCache });

  return { friends, remember, getList, getMembers, getAllSubject, clearCache };
});
