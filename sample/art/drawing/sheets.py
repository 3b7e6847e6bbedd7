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


def _lowest_place(skyline, width, height):
    """Finds the place for a picture of this size that is closest to the sheet's upper edge. Returns its left edge and
    its lower edge. `skyline` says for each column of the sheet how far down it is filled."""
    tops = np.lib.stride_tricks.sliding_window_view(skyline, width).max(axis=1)
    x = int(tops.argmin())
    return x, int(tops[x]) + height


def _arrange(sizes, width):
    """Places pictures of these sizes on a sheet of this width, the tallest first. Returns their positions, and the
    height of the sheet."""
    places, skyline = {}, np.full(width - PADDING, PADDING)
    for name, (frame_width, frame_height) in sorted(sizes.items(), key=lambda item: (-item[1][1], item[0])):
        x, bottom = _lowest_place(skyline, frame_width + PADDING, frame_height + PADDING)
        skyline[x : x + frame_width + PADDING] = bottom
        places[name] = (x + PADDING, bottom - frame_height - PADDING)
    return places, int(skyline.max())


def arrange(pictures):
    """Puts all `pictures` on one sheet. Of all sheets that are nearly square, it takes the smallest. Returns the sheet
    and the position of each picture."""
    sizes = {name: (picture.shape[1], picture.shape[0]) for name, picture in pictures.items()}
    widest = max(width for width, _ in sizes.values()) + 2 * PADDING
    side = sum((width + PADDING) * (height + PADDING) for width, height in sizes.values()) ** 0.5
    widths = {min(max(widest, int(side * part / 20)), WIDEST) for part in range(18, 31)}
    width = min(sorted(widths), key=lambda width: width * _arrange(sizes, width)[1])
    places, height = _arrange(sizes, width)
    sheet = np.zeros((height, width, 4), np.uint8)
    for name, (x, y) in places.items():
        frame_width, frame_height = sizes[name]
        sheet[y : y + frame_height, x : x + frame_width] = pictures[name]
    return sheet, places


def make_sheet(stem, pictures):
    """Returns the two files of a sheet: `stem`.png with the pictures, and `stem`.plist with their positions."""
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
