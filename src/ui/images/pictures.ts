import avatar from './pictures/avatar.svg';
import classroom from './pictures/class.svg';
import cover from './pictures/cover.svg';
import video from './pictures/video.svg';

/** Placeholders for images that are missing, broken or still loading. They are inlined in the script, so they never fail to load. */
export const defaultPictures = { avatar, classroom, cover, video };
