/** Wheels, swipes and pulls know touches only: this turns a mouse's drags into touches. */
import '@vant/touch-emulator';
