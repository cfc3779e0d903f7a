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


def denoise(folder, levels):
    picture, albedo, normal, depth = (load(f'{folder}/{name}0001.exr') for name in ('Image', 'DenoisingAlbedo', 'DenoisingNormal', 'DenoisingDepth'))
    depth = depth[:, :, :1]
    depth[depth <= 0] = 60
    albedo = np.maximum(albedo, .03)
    light = np.log1p(without_sparks(picture / albedo) * 4)  # relative differences count

    own = brightness(light)
    variance = np.maximum(box(own * own, 3) - box(own, 3) ** 2, 1e-6)
    slope = np.maximum(np.abs(shift(depth, 1, 0) - shift(depth, -1, 0)), np.abs(shift(depth, 0, 1) - shift(depth, 0, -1))) / 2 + .002 * depth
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
                    weight -= np.abs(shift(depth, dx, dy) - depth) / (slope * step * 1.5 * max(abs(i), abs(j)))
                    weight -= ((shift(albedo, dx, dy) - albedo) ** 2).sum(2, keepdims=True) * 12
                weight = np.exp(weight) * (kernel[i + 2] * kernel[j + 2])
                total += other * weight
                weights += weight
                variances += shift(variance, dx, dy) * weight * weight
        light, variance = total / weights, variances / (weights * weights)
    return np.expm1(light) / 4 * albedo
