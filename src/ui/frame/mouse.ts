/** Emulates touch events from mouse drags, because picker wheels, swipes and pull-to-refresh handle only touches. */
import '@vant/touch-emulator';
