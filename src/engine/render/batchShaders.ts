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
function texturedFragment(slots: number, chooseColor: string): string {
  return `
varying vec2 vUv;
varying vec4 vColor;
varying vec3 vMode;
uniform sampler2D uTextures[${slots}];
void main() {
  vec4 color;
  ${chooseColor}
  color *= vColor;
  color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), vMode.y);
  color.a *= 1.0 - vMode.z;
  gl_FragColor = color;
}`;
}

const sample = (slot: number) => `color = texture2D(uTextures[${slot}], vUv);`;
const chooseSlot = Array.from({ length: TEXTURE_SLOTS }, (_, slot) => `if (vMode.x < ${slot}.5) ${sample(slot)} else `);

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
  const create = (name: string, fragment: string, slots: number) =>
    new Shader({
      glProgram: GlProgram.from({ name, vertex, fragment }),
      resources: slots === 0 ? { frame } : { frame, samplers: samplers(slots) },
    });
  return {
    plain: create('batch-plain', plainFragment, 0),
    single: create('batch-single', texturedFragment(1, sample(0)), 1),
    mixed: create(
      'batch-mixed',
      texturedFragment(TEXTURE_SLOTS, `${chooseSlot.join('\n  ')}color = vec4(1.0);`),
      TEXTURE_SLOTS,
    ),
    setFrame(width, height) {
      frame.uniforms.uFrame[0] = width;
      frame.uniforms.uFrame[1] = height;
      frame.update();
    },
  };
}

function samplers(slots: number): UniformGroup {
  const units = new Int32Array(slots).map((_, slot) => slot);
  return new UniformGroup({ uTextures: { value: units, type: 'i32', size: slots } });
}
