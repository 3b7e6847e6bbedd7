"""Writes pictures in the format that phones use: the pixels as a graphics card takes them, compressed."""
import io
import struct
import zlib

import cairo

RGBA8888, HAS_ALPHA = 0x12, 0x8000
CHANNELS = (0xFF, 0xFF00, 0xFF0000, 0xFF000000)


def to_pvr_ccz(png):
    picture = cairo.ImageSurface.create_from_png(io.BytesIO(png))
    width, height = picture.get_width(), picture.get_height()
    # premultiplied, as in the file; but blue comes first here, and red in the file
    pixels = bytearray(picture.get_data())
    pixels[0::4], pixels[2::4] = pixels[2::4], pixels[0::4]
    header = struct.pack("<11I4sI", 52, height, width, 0, RGBA8888 | HAS_ALPHA, len(pixels), 32, *CHANNELS, b"PVR!", 1)
    return struct.pack(">4sHHII", b"CCZ!", 0, 1, 0, len(header + pixels)) + zlib.compress(header + pixels)
