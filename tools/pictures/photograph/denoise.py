"""
Takes the grain out of a photograph: a small convolutional network that was trained on rendered pictures sees, beside the
grainy picture, the clean colours and directions of its surfaces. Its weights come in a file (see photograph.ts).
"""
import os
import struct

import bpy
import numpy as np


def load(path):
    image = bpy.data.images.load(os.path.abspath(path))
    width, height = image.size
    pixels = np.empty(width * height * image.channels, np.float32)
    image.pixels.foreach_get(pixels)
    channels = image.channels
    bpy.data.images.remove(image)
    return pixels.reshape(height, width, channels)[:, :, :3].copy()


def save(pixels, path, scene):
    height, width = pixels.shape[:2]
    image = bpy.data.images.new('photo', width, height, float_buffer=True)
    image.colorspace_settings.name = 'Linear'
    whole = np.ones((height, width, 4), np.float32)
    whole[:, :, :3] = pixels
    image.pixels.foreach_set(whole.ravel())
    scene.render.image_settings.file_format = 'PNG'
    image.save_render(os.path.abspath(path), scene=scene)


def brightness(a):
    return (a @ np.array([.2126, .7152, .0722], np.float32))[:, :, None]


def read_weights(path):
    """A table of named half-precision tensors at the end of the file says where each begins."""
    with open(path, 'rb') as file:
        data = file.read()
    magic, _, _, at = struct.unpack_from('<HBBQ', data)
    if magic != 0x41D7:
        raise ValueError(path + ' holds no weights')
    count, = struct.unpack_from('<I', data, at)
    at, tensors = at + 4, {}
    for _ in range(count):
        length, = struct.unpack_from('<H', data, at)
        name = data[at + 2:at + 2 + length].decode()
        at += 2 + length
        dimensions = data[at]
        shape = struct.unpack_from(f'<{dimensions}I', data, at + 1)
        at += 1 + 5 * dimensions + 1
        start, = struct.unpack_from('<Q', data, at)
        at += 8
        tensors[name] = np.frombuffer(data, np.float16, int(np.prod(shape)), start).reshape(shape).astype(np.float32)
    return tensors


class Network:
    """Five steps down to coarser pictures and up again; on the way up, each step also sees what its size looked like before."""

    def __init__(self, path):
        self.tensors = read_weights(path)

    def conv(self, a, name, bent=True):
        weight, bias = self.tensors[name + '.weight'], self.tensors[name + '.bias']
        kernel = weight.transpose(2, 3, 1, 0).reshape(-1, weight.shape[0])
        height, width, channels = a.shape
        padded = np.pad(a, ((1, 1), (1, 1), (0, 0)))
        out = np.empty((height, width, len(bias)), np.float32)
        # some rows at a time: all neighbourhoods at once would fill the memory
        rows = max(1, 60_000_000 // (width * channels * 9))
        for top in range(0, height, rows):
            bottom = min(height, top + rows)
            near = np.concatenate([padded[top + y:bottom + y, x:x + width] for y in range(3) for x in range(3)], 2)
            out[top:bottom] = (near.reshape(-1, channels * 9) @ kernel + bias).reshape(bottom - top, width, -1)
        return np.maximum(out, 0, out) if bent else out

    def convs(self, a, *names):
        for name in names:
            a = self.conv(a, name)
        return a

    def run(self, whole):
        # the picture goes on beyond its edges, as in a mirror: near a black border the network draws hairs
        height, width = whole.shape[:2]
        whole = np.pad(whole, ((32, 32 + -height % 16), (32, 32 + -width % 16), (0, 0)), 'reflect')
        steps = [whole, halved(self.convs(whole, 'enc_conv0', 'enc_conv1'))]
        for name in ('enc_conv2', 'enc_conv3', 'enc_conv4'):
            steps.append(halved(self.conv(steps[-1], name)))
        a = self.convs(steps.pop(), 'enc_conv5a', 'enc_conv5b')
        for step in (4, 3, 2, 1):
            a = self.convs(np.concatenate([doubled(a), steps.pop()], 2), f'dec_conv{step}a', f'dec_conv{step}b')
        return self.conv(a, 'dec_conv0', False)[32:32 + height, 32:32 + width]


def halved(a):
    height, width, channels = a.shape
    return a.reshape(height // 2, 2, width // 2, 2, channels).max((1, 3))


def doubled(a):
    return a.repeat(2, 0).repeat(2, 1)


# The network sees light as an eye does: a logarithm, straight in the dark.
BRIGHTEST = 65504


def seen(y):
    middle = 1.64593172 * np.power(np.maximum(y, 1e-9), .431384981) - .00294139609
    return np.where(y <= 1.5794576e-06, 1412.83765 * y, np.where(y <= .0322087631, middle, .192653254 * np.log(y + .00626026094) + .998620152))


def unseen(x):
    middle = np.power(np.maximum((x + .00294139609) / 1.64593172, 0), 1 / .431384981)
    return np.where(x <= .00223151711, x / 1412.83765, np.where(x <= .370974749, middle, np.exp((x - .998620152) / .192653254) - .00626026094))


def photo(folder, weights):
    light, albedo, normal = (load(f'{folder}/{name}0001.exr') for name in ('Image', 'DenoisingAlbedo', 'DenoisingNormal'))
    exposure = .18 / np.exp2(np.log2(brightness(light) + 1e-8).mean())
    most = seen(np.float32(BRIGHTEST))
    color = seen(np.clip(light * exposure, 0, BRIGHTEST)) / most
    clean = Network(weights).run(np.concatenate([color, np.clip(albedo, 0, 1), np.clip(normal, -1, 1) * .5 + .5], 2).astype(np.float32))
    return (np.clip(unseen(clean * most), 0, BRIGHTEST) / exposure).astype(np.float32)
