/** Textures that one draw call can use. More make every pixel dearer, which small devices feel at once. */
export const TEXTURE_SLOTS = 4;

/** Two for `aPosition`, two for `aUv`, and one each for the four bytes of `aColor` and `aMode`. */
export const WORDS_PER_VERTEX = 6;

export const VERTEX_SHADER = `
attribute vec2 aPosition;
attribute vec2 aUv;
attribute vec4 aColor;
attribute vec4 aMode;
uniform vec2 uFrame;
varying vec2 vUv;
varying vec4 vColor;
varying vec3 vMode;
void main() {
  gl_Position = vec4(aPosition.x * 2.0 / uFrame.x - 1.0, 1.0 - aPosition.y * 2.0 / uFrame.y, 0.0, 1.0);
  vUv = aUv;
  vColor = aColor;
  vMode = aMode.xyz;
}`;

const chooseTexture = Array.from({ length: TEXTURE_SLOTS }, (_, slot) => {
  const condition = slot < TEXTURE_SLOTS - 1 ? `if (vMode.x < ${slot}.5) ` : '';
  return `${condition}color = texture2D(uTextures[${slot}], vUv);`;
}).join('\n  else ');

/**
 * One shader draws everything: each further one would delay the first screen by the time it takes to compile.
 *
 * Mode x: texture slot. y: 1 draws in grey. z: 1 adds to what is beneath. Colours are premultiplied.
 */
export const FRAGMENT_SHADER = `
precision mediump float;
#ifdef GL_FRAGMENT_PRECISION_HIGH
  // Many phones' short numbers are too coarse for the pixels of a large texture.
  varying highp vec2 vUv;
#else
  varying vec2 vUv;
#endif
varying vec4 vColor;
varying vec3 vMode;
uniform sampler2D uTextures[${TEXTURE_SLOTS}];
void main() {
  vec4 color;
  ${chooseTexture}
  color *= vColor;
  color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), vMode.y);
  color.a *= 1.0 - vMode.z;
  gl_FragColor = color;
}`;
