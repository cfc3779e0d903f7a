"""
Smooths the light of a photograph and leaves its surfaces alone: their colours are divided out first, so textures stay
sharp, and the smoothing stops at edges of shape, distance and colour.
"""
import os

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


def shift(a, dx, dy):
    height, width = a.shape[:2]
    return a[np.clip(np.arange(height) + dy, 0, height - 1)][:, np.clip(np.arange(width) + dx, 0, width - 1)]


def box(a, r):
    rows = sum(shift(a, i, 0) for i in range(-r, r + 1))
    return sum(shift(rows, 0, i) for i in range(-r, r + 1)) / (2 * r + 1) ** 2


def brightness(a):
    return (a @ np.array([.2126, .7152, .0722], np.float32))[:, :, None]


def without_sparks(light):
    """Single pixels far brighter than nearly all their neighbours."""
    own = brightness(light)
    around = np.sort(np.stack([shift(own, i, j) for i in (-1, 0, 1) for j in (-1, 0, 1) if i or j]), 0)[5]
    return light * np.where(own > 2 * around, np.minimum(1, 2 * around / np.maximum(own, 1e-6)), 1)


def surfaces(folder):
    """What is seen, whatever the light: colour, direction and distance."""
    albedo, normal, depth = (load(f'{folder}/{name}0001.exr') for name in ('DenoisingAlbedo', 'DenoisingNormal', 'DenoisingDepth'))
    depth = depth[:, :, :1]
    depth[depth <= 0] = 60
    return np.maximum(albedo, .03), normal, depth


def slope(depth):
    """How fast the distance changes from pixel to pixel: on a floor seen at a flat angle, neighbours are far apart."""
    return np.maximum(np.abs(shift(depth, 1, 0) - shift(depth, -1, 0)), np.abs(shift(depth, 0, 1) - shift(depth, 0, -1))) / 2 + .002 * depth


def smooth(folder, levels=5):
    """The light alone, on a logarithmic scale, as relative differences count."""
    albedo, normal, depth = surfaces(folder)
    light = np.log1p(without_sparks(load(f'{folder}/Image0001.exr') / albedo) * 4)
    own = brightness(light)
    variance = np.maximum(box(own * own, 3) - box(own, 3) ** 2, 1e-6)
    steep = slope(depth)
    kernel = [1 / 16, 1 / 4, 3 / 8, 1 / 4, 1 / 16]
    for level in range(levels):
        step = 2 ** level
        own, deviation = brightness(light), np.sqrt(box(variance, 1)) * 3 + 1e-4
        total, weights, variances = np.zeros_like(light), np.zeros_like(own), np.zeros_like(own)
        for i in range(-2, 3):
            for j in range(-2, 3):
                dx, dy = i * step, j * step
                other = shift(light, dx, dy)
                weight = -np.abs(brightness(other) - own) / deviation
                if i or j:
                    weight -= ((shift(normal, dx, dy) - normal) ** 2).sum(2, keepdims=True) * 14
                    weight -= np.abs(shift(depth, dx, dy) - depth) / (steep * step * 1.5 * max(abs(i), abs(j)))
                    weight -= ((shift(albedo, dx, dy) - albedo) ** 2).sum(2, keepdims=True) * 12
                weight = np.exp(weight) * (kernel[i + 2] * kernel[j + 2])
                total += other * weight
                weights += weight
                variances += shift(variance, dx, dy) * weight * weight
        light, variance = total / weights, variances / (weights * weights)
    return light


def photo(light_folder, surface_folder):
    """Lays the smoothed light of the small picture on the surfaces of the large one: each pixel takes it from those neighbours that show the same surface."""
    light, (albedo, normal, depth) = smooth(light_folder), surfaces(light_folder)
    wide_albedo, wide_normal, wide_depth = surfaces(surface_folder)
    (h, w), (height, width) = light.shape[:2], wide_albedo.shape[:2]
    y, x = (np.arange(height) + .5) * h / height - .5, (np.arange(width) + .5) * w / width - .5
    y0, x0 = np.floor(y).astype(int), np.floor(x).astype(int)
    steep = slope(wide_depth) * width / w
    total, weights = np.zeros_like(wide_albedo), np.full((height, width, 1), 1e-9, np.float32)
    for i in range(-1, 3):
        for j in range(-1, 3):
            rows, columns = np.clip(y0 + i, 0, h - 1), np.clip(x0 + j, 0, w - 1)
            near = np.exp(-((y0 + i - y)[:, None] ** 2 + (x0 + j - x)[None, :] ** 2) / .9)[:, :, None]
            weight = -((normal[rows][:, columns] - wide_normal) ** 2).sum(2, keepdims=True) * 8
            weight -= np.abs(depth[rows][:, columns] - wide_depth) / (steep * 2)
            weight -= ((albedo[rows][:, columns] - wide_albedo) ** 2).sum(2, keepdims=True) * 8
            # never quite nothing: on a thin edge all neighbours differ
            weight = near * (np.exp(weight) + 1e-5)
            total += light[rows][:, columns] * weight
            weights += weight
    return np.expm1(settled(total / weights, wide_albedo, wide_normal, steep, wide_depth)) / 4 * wide_albedo


def settled(light, albedo, normal, steep, depth):
    """The small picture's pixels still show along edges: neighbours on the same surface even them out."""
    for step in (1, 2):
        total, weights = np.zeros_like(light), np.zeros_like(depth)
        for i in (-1, 0, 1):
            for j in (-1, 0, 1):
                dx, dy = i * step, j * step
                weight = -((shift(normal, dx, dy) - normal) ** 2).sum(2, keepdims=True) * 6
                weight -= np.abs(shift(depth, dx, dy) - depth) / (steep * step)
                weight -= ((shift(albedo, dx, dy) - albedo) ** 2).sum(2, keepdims=True) * 3
                weight = np.exp(weight) * ((2 - abs(i)) * (2 - abs(j)))
                total += shift(light, dx, dy) * weight
                weights += weight
        light = total / weights
    return light
