"""Outlines as a person writes them in the YAML files, turned into masks."""
import math
import re

import cairo
import numpy as np

_TOKEN = re.compile(r"[A-Za-z]|-?\d*\.?\d+")
_ARGUMENTS = {"M": 2, "L": 2, "H": 1, "V": 1, "Q": 4, "C": 6, "S": 4, "Z": 0}


def trace_path(context, text):
    """Draws path data (M L H V Q C S Z, small letters relative) into a cairo context."""
    tokens = _TOKEN.findall(text)
    position, command = 0, "M"
    x = y = 0.0
    control = None
    while position < len(tokens):
        if tokens[position].isalpha():
            command = tokens[position]
            position += 1
        kind = command.upper()
        count = _ARGUMENTS[kind]
        values = [float(token) for token in tokens[position : position + count]]
        position += count
        if command.islower() and kind not in "HVZ":
            values = [value + (y if index % 2 else x) for index, value in enumerate(values)]
        if kind == "Z":
            context.close_path()
            x, y = context.get_current_point()
            continue
        if kind == "H":
            x = values[0] + (x if command.islower() else 0)
            context.line_to(x, y)
        elif kind == "V":
            y = values[0] + (y if command.islower() else 0)
            context.line_to(x, y)
        elif kind == "M":
            x, y = values
            context.move_to(x, y)
            command = "l" if command.islower() else "L"
        elif kind == "L":
            x, y = values
            context.line_to(x, y)
        elif kind == "Q":
            qx, qy, ex, ey = values
            context.curve_to(
                x + (qx - x) * 2 / 3, y + (qy - y) * 2 / 3, ex + (qx - ex) * 2 / 3, ey + (qy - ey) * 2 / 3, ex, ey
            )
            x, y = ex, ey
        else:
            if kind == "S":
                first = (2 * x - control[0], 2 * y - control[1]) if control else (x, y)
                values = [*first, *values]
            context.curve_to(*values)
            control, (x, y) = (values[2], values[3]), values[4:]
            continue
        control = None


def _trace_rounded(context, x, y, width, height, radius):
    radius = min(radius, width / 2, height / 2)
    context.new_sub_path()
    context.arc(x + width - radius, y + radius, radius, -math.pi / 2, 0)
    context.arc(x + width - radius, y + height - radius, radius, 0, math.pi / 2)
    context.arc(x + radius, y + height - radius, radius, math.pi / 2, math.pi)
    context.arc(x + radius, y + radius, radius, math.pi, math.pi * 1.5)
    context.close_path()


def _trace_star(context, x, y, outer, inner, points):
    for index in range(2 * points):
        angle = math.pi * index / points - math.pi / 2
        radius = inner if index % 2 else outer
        context.line_to(x + radius * math.cos(angle), y + radius * math.sin(angle))
    context.close_path()


def _trace_ellipse(context, x, y, radius_x, radius_y=None):
    context.save()
    context.translate(x, y)
    context.scale(radius_x, radius_y or radius_x)
    context.new_sub_path()
    context.arc(0, 0, 1, 0, 2 * math.pi)
    context.restore()


def _trace_box(context, x, y, width, height, radius=0):
    _trace_rounded(context, x, y, width, height, radius)


def _trace_tower(context, x, top, width, bottom, roof=0):
    """A tower with an overhanging crown of battlements, or with a steep roof."""
    crown, half = width * 0.3, width / 2
    context.rectangle(x - half, top, width, bottom - top)
    context.rectangle(x - half * 1.3, top - crown * 0.2, width * 1.3, crown * 1.2)
    if roof:
        context.move_to(x - half * 1.45, top)
        context.curve_to(x - half * 0.6, top - roof * 0.3, x - half * 0.12, top - roof * 0.7, x, top - roof)
        context.curve_to(x + half * 0.12, top - roof * 0.7, x + half * 0.6, top - roof * 0.3, x + half * 1.45, top)
        context.close_path()
        return
    for index in range(3):
        context.rectangle(x - half * 1.3 + index * width * 0.5, top - crown * 0.9, width * 0.3, crown * 0.8)


def _trace_scales(context, x, y, width, height, size):
    """Rows of overlapping arcs, as on a reptile."""
    for row in range(int(height / size * 2)):
        for column in range(int(width / size) + 1):
            centre = x + (column + row % 2 / 2) * size
            context.new_sub_path()
            context.arc(centre, y + row * size / 2, size / 2, 0.15, math.pi - 0.15)


OUTLINES = {
    "path": lambda context, text: trace_path(context, text),
    "box": lambda context, values: _trace_box(context, *values),
    "circle": lambda context, values: _trace_ellipse(context, *values),
    "tower": lambda context, values: _trace_tower(context, *values),
    "scales": lambda context, values: _trace_scales(context, *values),
    "star": lambda context, values: _trace_star(context, *values),
}


def trace(context, shape):
    """Draws the outline that `shape` describes: as a line if the shape has a `width`, otherwise as a filled area."""
    for name, outline in OUTLINES.items():
        if name in shape:
            outline(context, shape[name])
            break
    else:
        raise ValueError(f"no outline in {shape}")
    if "width" in shape:
        context.set_line_width(shape["width"])
        context.set_line_cap(cairo.LINE_CAP_BUTT if shape.get("blunt") else cairo.LINE_CAP_ROUND)
        context.set_line_join(cairo.LINE_JOIN_ROUND)
        context.stroke()
    else:
        context.set_fill_rule(cairo.FILL_RULE_EVEN_ODD if shape.get("holes") else cairo.FILL_RULE_WINDING)
        context.fill()


def rasterise(width, height, matrix, draw):
    """Returns how much of each pixel `draw` covers, from 0 to 1. `draw` gets a cairo context."""
    surface = cairo.ImageSurface(cairo.FORMAT_A8, width, height)
    context = cairo.Context(surface)
    context.set_matrix(matrix)
    draw(context)
    surface.flush()
    rows = np.frombuffer(surface.get_data(), np.uint8).reshape(height, surface.get_stride())
    return rows[:, :width].astype(np.float32) / 255
