"""
Photographs a scene: blender -b --factory-startup -P render.py -- FOLDER WIDTH HEIGHT SAMPLES WEIGHTS
FOLDER holds scene.gltf and scene.json (camera, sun, lamps, windows); photo.png and ids.bin are written beside them.
"""
import json
import math
import os
import sys

import numpy

numpy.bool = bool  # the glTF importer of this Blender still asks for it

import bpy
from mathutils import Vector

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import denoise

folder, width, height, samples, weights = sys.argv[sys.argv.index('--') + 1:]
width, height, samples = int(width), int(height), int(samples)
shot = json.load(open(folder + '/scene.json'))

bpy.ops.wm.read_factory_settings(use_empty=True)
scene = bpy.context.scene
bpy.ops.import_scene.gltf(filepath=folder + '/scene.gltf')


def up(v):
    """From the scene's y up to Blender's z up."""
    return Vector((v[0], -v[2], v[1]))


def add_light(kind, at, towards=None, **settings):
    light = bpy.data.lights.new(kind, kind)
    thing = bpy.data.objects.new(kind, light)
    scene.collection.objects.link(thing)
    thing.location = at
    if towards is not None:
        thing.rotation_euler = (towards - at).to_track_quat('-Z', 'Y').to_euler()
    for name, value in settings.items():
        setattr(light, name, value)
    return light


def finish(material):
    """What glTF cannot say: cloth shines at its edges, leaves and curtains let light through, shades glow."""
    if not material.use_nodes:
        return
    tree = material.node_tree
    shader = next((n for n in tree.nodes if n.type == 'BSDF_PRINCIPLED'), None)
    output = next((n for n in tree.nodes if n.type == 'OUTPUT_MATERIAL'), None)
    if not shader or not output:
        return
    color = shader.inputs['Base Color']
    if material.name.startswith('backdrop'):
        emission = tree.nodes.new('ShaderNodeEmission')
        emission.inputs[1].default_value = shot['outside']
        tree.links.new(color.links[0].from_socket, emission.inputs[0])
        tree.links.new(emission.outputs[0], output.inputs['Surface'])
        material.cycles.sample_as_light = False
        return
    if material.get('sheen', 0) > 0:
        shader.inputs['Sheen'].default_value = material['sheen']
        shader.inputs['Specular'].default_value = .15
    if material.get('glow', 0) > 0:
        shader.inputs['Emission'].default_value = (1, .33, .06, 1) if 'flame' in material.name else (1, .62, .32, 1)
        shader.inputs['Emission Strength'].default_value = .9 if 'flame' in material.name else material['glow'] * shot['lampStrength']
    elif material.get('thin', 0) > 0:
        through = tree.nodes.new('ShaderNodeBsdfTranslucent')
        mix = tree.nodes.new('ShaderNodeMixShader')
        mix.inputs[0].default_value = material['thin']
        if color.is_linked:
            tree.links.new(color.links[0].from_socket, through.inputs[0])
        else:
            through.inputs[0].default_value = color.default_value
        tree.links.new(shader.outputs[0], mix.inputs[1])
        tree.links.new(through.outputs[0], mix.inputs[2])
        tree.links.new(mix.outputs[0], output.inputs['Surface'])


for material in bpy.data.materials:
    finish(material)

for thing in scene.objects:
    if thing.type != 'MESH':
        continue
    names = [m.name for m in thing.data.materials if m]
    if thing.name.startswith('item '):
        thing.pass_index = int(thing.name.split(' ')[1].split('.')[0])
    if thing.name.startswith('backdrop'):
        thing.visible_shadow = thing.visible_diffuse = False
    # a shade would keep the light of its own bulb
    if any('lit' in name.split(' ') for name in names):
        thing.visible_shadow = False

for lamp in shot['lamps']:
    at, color = up((lamp['x'], lamp['y'], lamp['z'])), lamp['color']
    add_light('POINT', at, energy=lamp['watt'] * shot['lampStrength'], shadow_soft_size=lamp['radius'],
              color=[((color >> shift & 255) / 255) ** 2.2 for shift in (16, 8, 0)])
for window in shot['windows']:
    at = up(window['at'])
    light = add_light('AREA', at, at + Vector((window['inwards'][0], -window['inwards'][1], 0)), shape='RECTANGLE', size=window['width'], size_y=window['height'])
    light.cycles.is_portal = True
sun = shot['sun']
if sun['power']:
    add_light('SUN', up(sun['from']), Vector((0, 0, 0)), energy=sun['power'], angle=math.radians(1.2), color=sun['color'])

world = bpy.data.worlds.new('sky')
scene.world = world
world.use_nodes = True
sky = world.node_tree.nodes['Background'].inputs
sky[0].default_value = (*shot['sky']['color'], 1)
sky[1].default_value = shot['sky']['power']
world.cycles.sampling_method = 'MANUAL'
world.cycles.sample_map_resolution = 64

camera = bpy.data.cameras.new('camera')
holder = bpy.data.objects.new('camera', camera)
scene.collection.objects.link(holder)
scene.camera = holder
eye, sight = up(shot['camera']['eye']), up(shot['camera']['sight'])
holder.location = eye
ahead = sight - eye
# the camera stays level, so that walls stand upright; the picture is moved up or down instead
holder.rotation_euler = Vector((ahead.x, ahead.y, 0)).to_track_quat('-Z', 'Y').to_euler()
camera.sensor_fit = 'HORIZONTAL'
camera.sensor_width = 36
camera.lens = shot['camera']['lens']
camera.shift_y = ahead.z / math.hypot(ahead.x, ahead.y) * camera.lens / 36
camera.clip_start = .05
if shot['camera'].get('around'):
    camera.type = 'PANO'
    camera.cycles.panorama_type = 'EQUIRECTANGULAR'

cycles = scene.cycles
scene.render.engine = 'CYCLES'
cycles.use_adaptive_sampling = True
cycles.adaptive_threshold = .08
cycles.adaptive_min_samples = 8
cycles.use_denoising = False
cycles.max_bounces, cycles.diffuse_bounces, cycles.glossy_bounces = 6, 4, 2
cycles.transmission_bounces, cycles.transparent_max_bounces = 4, 8
cycles.sample_clamp_indirect = 3
# what is far brighter than white would have jagged edges
cycles.sample_clamp_direct = 4
cycles.blur_glossy = 1
cycles.caustics_reflective = cycles.caustics_refractive = False
scene.render.resolution_percentage = 100
scene.render.resolution_x, scene.render.resolution_y = width, height

layer = bpy.context.view_layer
layer.use_pass_object_index = True
layer.cycles.denoising_store_passes = True
scene.use_nodes = True
nodes, links = scene.node_tree.nodes, scene.node_tree.links
result = next(n for n in nodes if n.type == 'R_LAYERS')
files = nodes.new('CompositorNodeOutputFile')
files.format.file_format = 'OPEN_EXR'
files.format.color_depth = '32'
files.file_slots.clear()
for name in ('Image', 'IndexOB', 'Denoising Normal', 'Denoising Albedo'):
    slot = name.replace(' ', '')
    files.file_slots.new(slot)
    links.new(result.outputs[name], files.inputs[slot])

cycles.samples = samples
files.base_path = folder
bpy.ops.render.render()

view = scene.view_settings
view.view_transform, view.look, view.exposure = 'Filmic', 'High Contrast', shot['exposure']
picture = denoise.photo(folder, weights)
# the contrast makes colours louder than they are on the wall
picture += (denoise.brightness(picture) - picture) * .1
denoise.save(picture, folder + '/photo.png', scene)
ids = denoise.load(folder + '/IndexOB0001.exr')[:, :, 0]
numpy.clip(numpy.rint(ids[::-1]), 0, 255).astype(numpy.uint8).tofile(folder + '/ids.bin')
