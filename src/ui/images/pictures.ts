import avatar from './pictures/avatar.svg';
import classroom from './pictures/class.svg';
import cover from './pictures/cover.svg';
import video from './pictures/video.svg';

/** What stands in for a picture that is missing, broken or still on its way. They come with the script, so they never fail. */
export const defaultPictures = { avatar, classroom, cover, video };
