/** A permission, with the explanation shown to a user who has denied it. */
export interface PermissionInfo {
  /** Storage key for the time of the last denial. */
  name: string;
  permission: string;
  desc: string;
}

export const android = (name: string) => `android.permission.${name}`;

const storage = '未开启文件访问与存储权限，需要开启包含【照片与视频，音乐与音频】的相关权限';

const info = (name: string, permission: string, desc: string): PermissionInfo => ({
  name,
  permission: android(permission),
  desc,
});

export const infos = {
  camera_permission_info: info('PERMISSION_CAMERA', 'CAMERA', '未开启摄像头访问权限，您无法扫描二维码或上传图片'),
  storage_permission_info: info('PERMISSION_STORAGE', 'WRITE_EXTERNAL_STORAGE', storage),
  album_permission_info: info('PERMISSION_ALBUM', 'WRITE_EXTERNAL_STORAGE', storage),
  audio_permission_info: info(
    'PERMISSION_RECORD_AUDIO',
    'RECORD_AUDIO',
    '未开启麦克风访问权限，您无法进行录音或发送语音',
  ),
  update_permission_info: info(
    'PERMISSION_UPDATE',
    'WRITE_EXTERNAL_STORAGE',
    '未开启文件访问与存储权限，您可能无法正常更新应用，需要开启包含【照片与视频，音乐与音频】的相关权限',
  ),
  phone_permission_info: info('READ_PHONE_STATE', 'READ_PHONE_STATE', '未开启读取手机状态权限，您无法正常使用该功能'),
  read_external_permission_info: info(
    'READ_EXTERNAL_STORAGE',
    'READ_EXTERNAL_STORAGE',
    '未开启获取外部存储权限，需要开启包含【照片与视频，音乐与音频】的相关权限',
  ),
  image_media_permission_info: info(
    'READ_MEDIA_IMAGES',
    'READ_MEDIA_IMAGES',
    '未开启读取图片状态权限，您无法正常使用该功能',
  ),
  video_media_permission_info: info('READ_MEDIA_VIDEO', 'READ_MEDIA_VIDEO', '未开启读取视频权限，您无法正常使用该功能'),
  audio_media_permission_info: info(
    'READ_MEDIA_AUDIO',
    'READ_MEDIA_AUDIO',
    '未开启读取音频状态权限，您无法正常使用该功能',
  ),
};
