import { GlProgram, Shader, UniformGroup } from 'pixi.js';

/** Textures that one draw call can use. More make every pixel dearer, which small devices feel at once. */
export const TEXTURE_SLOTS = 4;
/** Stands for "no texture" among the slots. */
export const NO_TEXTURE = 255;

const vertex = `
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

const plainFragment = `
varying vec4 vColor;
void main() {
  gl_FragColor = vColor;
}`;

/** Mode x: texture slot. y: 1 draws in grey. z: 1 adds to what is beneath. Colours are premultiplied. */
function texturedFragment(samplers: string, chooseColor: string): string {
  return `
varying vec2 vUv;
varying vec4 vColor;
varying vec3 vMode;
uniform sampler2D ${samplers};
void main() {
  vec4 color;
  ${chooseColor}
  color *= vColor;
  color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), vMode.y);
  color.a *= 1.0 - vMode.z;
  gl_FragColor = color;
}`;
}

const chooseSlot = Array.from(
  { length: TEXTURE_SLOTS },
  (_, slot) => `if (vMode.x < ${slot}.5) color = texture2D(uTextures[${slot}], vUv); else `,
);

/** The cheaper the shader, the better for shapes that cover much of the screen. */
export interface BatchShaders {
  /** Colours only. */
  plain: Shader;
  /** One texture. */
  single: Shader;
  /** Several textures and colours mixed. */
  mixed: Shader;
  setFrame(width: number, height: number): void;
}

export function createBatchShaders(): BatchShaders {
  const frame = new UniformGroup({ uFrame: { value: new Float32Array([1, 1]), type: 'vec2<f32>' } });
  const create = (name: string, fragment: string, samplers?: UniformGroup) =>
    new Shader({
      glProgram: GlProgram.from({ name, vertex, fragment }),
      resources: samplers ? { frame, samplers } : { frame },
    });
  // The library tells uniforms apart by their names alone, so one texture and several must not share a name.
  const one = new UniformGroup({ uTexture: { value: 0, type: 'i32' } });
  const units = new Int32Array(TEXTURE_SLOTS).map((_, slot) => slot);
  const several = new UniformGroup({ uTextures: { value: units, type: 'i32', size: TEXTURE_SLOTS } });
  return {
    plain: create('batch-plain', plainFragment),
    single: create('batch-single', texturedFragment('uTexture', 'color = texture2D(uTexture, vUv);'), one),
    mixed: create(
      'batch-mixed',
      texturedFragment(`uTextures[${TEXTURE_SLOTS}]`, `${chooseSlot.join('\n  ')}color = vec4(1.0);`),
      several,
    ),
    setFrame(width, height) {
      frame.uniforms.uFrame[0] = width;
      frame.uniforms.uFrame[1] = height;
      frame.update();
    },
  };
}
