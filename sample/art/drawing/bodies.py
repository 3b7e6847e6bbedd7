"""Characters from head to foot: pieces of clothing and armour on the bones of a pose."""
import cairo
import numpy as np

from workshop import Mistake, blame

from .figures import draw_figure
from .sources import Source

BODIES = Source("bodies.yaml")
PARTS = Source("parts.yaml")
ROLES = {
    "skin": "fair",
    "hair_colour": "black",
    "cloth": "night",
    "metal": "steel",
    "trim": "gold",
    "iris": "royal",
    "aura": "ember",
}
HEAD, CHIN = 0.74, (160, 228)  # the scale of the heads in parts.yaml, and the point of a head that lies on the neck
SHOULDER, WAIST, HIP = (36, 12), 84, (15, 90)  # distances from the neck: (to the side, down), for the waist only down
UPPER_ARM, FOREARM, THIGH, SHIN, SOLE = 40, 36, 44, 44, 12
# how many pixels each part of the head moves sideways when the face turns
TURNING = {"eyes": 7, "paint": 7, "scar": 7, "beard": 4, "mask": 2, "hair": 1.5}
BONES = ["torso", "hips", "shoulder", "upper_arm", "forearm", "hand", "thigh", "shin", "foot"]
CHOICES = {"rarity", "scene", "build", "pose", "armour", "weapon", "second", "cape", "cape_colour", *BONES}


def moved(place, x, y, turn=0.0, scale_x=1.0, scale_y=1.0):
    """Returns the matrix `place`, moved by (x, y), turned clockwise by `turn` degrees, and scaled."""
    step = cairo.Matrix(x0=x, y0=y)
    step.rotate(np.radians(turn))
    step.scale(scale_x, scale_y)
    return step.multiply(place)


class Body:
    """Draws one character on a canvas. A joint, such as the neck or a wrist, is a matrix that moves and turns the next
    piece."""

    def __init__(self, canvas, look, place, seed):
        self.canvas, self.look, self.seed = canvas, look, seed
        self.pose = BODIES.section("poses")[look.get("pose", "guard")]
        self.build = BODIES.section("builds")[look.get("build", "woman" if look.get("head") == "woman" else "man")]
        self.dress = {**BODIES.section("armour")[look["armour"]], **{key: look[key] for key in BONES if key in look}}
        self.roles = {**ROLES, **look}
        self.roles["hair"] = self.roles["hair_colour"]
        self.roles["cape"] = look.get("cape_colour", self.roles["cloth"])
        size = self.build["all"]
        height = HIP[1] - WAIST + (THIGH + SHIN) * self.build["legs"] + SOLE * self.build["limbs"]
        self.waist = moved(place, 0, -size * height, self.pose["lean"], size, size)
        self.neck = moved(self.waist, 0, -WAIST)

    def draw(self):
        face = self.head_layers()
        self.draw_head(face.pop("behind"))
        self.piece("cape", self.look.get("cape"), self.neck)
        self.draw_head(face.pop("neck"))
        for side in (1, -1):
            self.leg(side)
        self.piece("torso", self.dress["torso"], moved(self.neck, 0, 0, 0, self.build["torso"]))
        self.piece("hips", self.dress["hips"], moved(self.waist, 0, 0, 0, self.build["torso"]))
        over = self.pose.get("over", False)
        for side in (-1,) if over else (1, -1):
            self.arm(side)
        for group, layers in face.items():
            self.draw_head(layers, TURNING.get(group, 0) * self.pose["look"])
        if over:
            self.arm(1)

    def piece(self, bone, name, place):
        if name is None:
            return
        layers = BODIES.section(bone)[name]
        with blame(f"bodies.yaml {bone} {name}"):
            draw_figure(self.canvas, layers, place, self.roles, 0, self.seed)

    def limb(self, place, angles, lengths, width):
        """Returns the matrices for the two bones of a limb and for its end. `angles` are in degrees away from the
        body."""
        first = moved(place, 0, 0, -angles[0], width)
        joint = moved(moved(place, 0, 0, -angles[0]), 0, lengths[0], angles[0])
        second = moved(joint, 0, 0, -angles[1], width)
        end = moved(moved(joint, 0, 0, -angles[1]), 0, lengths[1], angles[1])
        return first, second, end

    def leg(self, side):
        width, length = self.build["limbs"], self.build["legs"]
        hip = moved(self.waist, side * HIP[0] * self.build["torso"], HIP[1] - WAIST, -self.pose["lean"], side)
        angles = self.pose["legs"][0 if side > 0 else 1]
        thigh, shin, ankle = self.limb(hip, angles, (THIGH * length, SHIN * length), width)
        self.piece("foot", self.dress["foot"], moved(ankle, 0, 0, 0, width, width))
        self.piece("shin", self.dress["shin"], moved(shin, 0, 0, 0, 1, length))
        self.piece("thigh", self.dress["thigh"], moved(thigh, 0, 0, 0, 1, length))

    def arm(self, side):
        width, length = self.build["limbs"], self.build["arms"]
        shoulder = moved(self.neck, side * SHOULDER[0] * self.build["torso"], SHOULDER[1], 0, side)
        angles = self.pose["arms"][0 if side > 0 else 1]
        upper, fore, wrist = self.limb(shoulder, angles, (UPPER_ARM * length, FOREARM * length), width)
        self.piece("upper_arm", self.dress["upper_arm"], moved(upper, 0, 0, 0, 1, length))
        fist = moved(wrist, 0, 0, -angles[1])
        grip = moved(moved(fist, 0, 6), 0, 0, angles[1] - self.pose["lean"])
        if side > 0 and "weapon" in self.look:
            self.piece("weapon", self.look["weapon"], moved(grip, 0, 0, self.pose["weapon"]))
        if side < 0 and "second" in self.look:
            turn = self.pose.get("second", 0)
            group = "weapon" if self.look["second"] in BODIES.section("weapon") else "second"
            self.piece(group, self.look["second"], moved(grip, 0, 0, turn))
        self.piece("hand", self.dress["hand"], moved(fist, 0, 0, 0, width, width))
        self.piece("forearm", self.dress["forearm"], moved(fore, 0, 0, 0, 1, length))
        self.piece("shoulder", self.dress["shoulder"], moved(shoulder, 0, 0, 0, width**0.5, width**0.5))

    def head_layers(self):
        """Returns the layers of all parts of the head. They are sorted into the groups in which they are drawn."""
        head = self.look.get("head", "man")
        chosen = {"head": head, **self.look}
        if "eyes" not in self.look and head in PARTS.section("eyes"):  # all other heads have their eyes drawn in
            chosen["eyes"] = head
        places = {group: [] for group in PARTS}
        if unknown := chosen.keys() - places.keys() - ROLES.keys() - CHOICES:
            raise Mistake(f"knows no {', '.join(sorted(unknown))}")
        for group in filter(chosen.get, places):
            for layer in PARTS.section(group)[chosen[group]]:
                places[layer.get("at", group)].append(layer)
        return places

    @property
    def head(self):
        size = HEAD * self.build["head"]
        place = moved(self.neck, 0, 4, self.pose["head"] - self.pose["lean"] / 2, size, size)
        return moved(place, -CHIN[0], -CHIN[1])

    def draw_head(self, layers, turned=0.0):
        with blame("parts.yaml"):
            draw_figure(self.canvas, layers, moved(self.head, turned, 0), self.roles, CHIN[0], self.seed)
