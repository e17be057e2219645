// The spring tide at its height, under a moon that isn't quite full. A little room is left, so that the water can come in.
import { INK, sp, circ, path, line, at, plate } from '../ink.mjs';
import { springtide as asleep } from '../suits/springtide.mjs';
import { whole } from './figure.mjs';

const MAIN = '#58C4C0', DEEP = '#2E86A8', LIGHT = '#BDF0E6', R = 132;

/** A point of the ring, in degrees from the right, upwards, so far outside its middle line. */
const on = (deg, off = 0) => {
  const a = (deg * Math.PI) / 180;
  return [Math.cos(a) * (R + off), -Math.sin(a) * (R + off)];
};

const arc = (from, to, off, n = 14) =>
  Array.from({ length: n + 1 }, (_, i) => on(from + ((to - from) * i) / n, typeof off === 'function' ? off(i / n) : off));

const froth = points =>
  points.map(([x, y, r]) => path(circ(x, y, r + 2.2), INK)).join('')
  + points.map(([x, y, r]) => path(circ(x, y, r), '#FFFFFF')).join('')
  + points.map(([x, y, r]) =>
    line(
      `M${x - r * 0.5} ${y + r * 0.55}A${r * 0.8} ${r * 0.8} 0 0 0 ${x + r * 0.7} ${y + r * 0.3}`,
      '#B9DDE6',
      Math.max(1.6, r * 0.24),
    )
  ).join('');

const FROM = 62, TO = 372;
const body = t => 8 + 20 * Math.sin(Math.PI * Math.min(1, t * 1.15)) ** 0.8;
const ring = () => {
  const outer = arc(FROM, TO, t => body(t), 22), inner = arc(TO, FROM, t => -body(1 - t), 22);
  outer[0][2] =
    outer.at(-1)[2] =
    inner[0][2] =
    inner.at(-1)[2] =
      1;
  return (
    plate(sp([...outer, ...inner]), MAIN, {
      s: 10, h: 3,
      in: path(sp([...arc(FROM, TO, t => -body(t) * 0.1, 22), ...arc(TO, FROM, t => -body(1 - t) * 1.4, 22)]), DEEP)
        + line(sp(arc(FROM + 16, TO - 40, t => body(t) * 0.55, 18), false), LIGHT, 4)
        + line(sp(arc(FROM + 60, TO - 90, t => -body(t) * 0.35, 14), false), LIGHT, 3),
    })
    + froth([...[[60, 9, 9], [54, 3, 12], [49, -9, 8], [58, -9, 9], [66, 12, 7]].map(([d, o, r]) => [...on(d, o), r])])
    + froth([[375, 0, 7], [368, 8, 8], [366, -7, 6], [382, 3, 4]].map(([d, o, r]) => [...on(d, o), r]))
    + froth(
      [[100, 30, 8], [109, 33, 10], [118, 32, 7], [196, 31, 8], [206, 33, 10], [215, 31, 7]].map(([d, o, r]) => [...on(d, o), r]),
    )
  );
};

const moon = () => path(circ(0, 0, 104), '#FFF3C9', 'opacity=".26"') + path(circ(0, 0, 92), '#FFF6D8', 'opacity=".5"');

export const springtide = () => {
  const [legs, body, weapon] = asleep(), middle = [62, 0];
  const water = (bone, parent, draw) => ({ layer: 'Bag', bone, parent, pivot: middle, draw: at(...middle, draw) });
  return whole('suit_springtide', {
    legs, body, weapon,
    bag: { sockets: { fire_1: on(62) }, parts: [water('bag', 'body', moon()), water('ring', 'bag', ring())] },
  });
};
