"""Pictures as files, and sheets of many pictures with the property list that tells where each one lies."""
import io
import pathlib
import plistlib

import cairo
import numpy as np

PADDING = 2
WIDEST = 2048


def to_bytes(pixels):
    """Finished pixels as cairo keeps them: 8 bits, premultiplied, blue first."""
    return np.ascontiguousarray((np.clip(pixels[..., [2, 1, 0, 3]], 0, 1) * 255 + 0.5).astype(np.uint8))


def to_png(picture):
    content = io.BytesIO()
    height, width = picture.shape[:2]
    cairo.ImageSurface.create_for_data(picture, cairo.FORMAT_ARGB32, width, height).write_to_png(content)
    return content.getvalue()


def _arrange(sizes, width):
    """Places for the sizes in rows, tallest first, and the height that they need."""
    places, x, y, row = {}, PADDING, PADDING, 0
    for name, (frame_width, frame_height) in sorted(sizes.items(), key=lambda item: (-item[1][1], item[0])):
        if x + frame_width + PADDING > width:
            x, y, row = PADDING, y + row + PADDING, 0
        places[name] = (x, y)
        x += frame_width + PADDING
        row = max(row, frame_height)
    return places, y + row + PADDING


def arrange(pictures):
    """One picture with all of them on it, close to a square, and the place of each."""
    sizes = {name: (picture.shape[1], picture.shape[0]) for name, picture in pictures.items()}
    widest = max(width for width, _ in sizes.values()) + 2 * PADDING
    area = sum((width + PADDING) * (height + PADDING) for width, height in sizes.values())
    width = min(max(widest, int(area**0.5 * 1.1)), WIDEST)
    places, height = _arrange(sizes, width)
    sheet = np.zeros((height, width, 4), np.uint8)
    for name, (x, y) in places.items():
        frame_width, frame_height = sizes[name]
        sheet[y : y + frame_height, x : x + frame_width] = pictures[name]
    return sheet, places


def make_sheet(stem, pictures):
    """`stem`.png and `stem`.plist."""
    sheet, places = arrange(pictures)
    frames = {}
    for name, picture in pictures.items():
        height, width = picture.shape[:2]
        x, y = places[name]
        frames[name] = {
            "frame": f"{{{{{x},{y}}},{{{width},{height}}}}}",
            "offset": "{0,0}",
            "rotated": False,
            "sourceSize": f"{{{width},{height}}}",
        }
    content = {"frames": frames, "metadata": {"textureFileName": f"{pathlib.PurePath(stem).name}.png"}}
    return {f"{stem}.png": to_png(sheet), f"{stem}.plist": plistlib.dumps(content)}
