"""The one skeleton of all people: heroes, mercenaries, town people, bandits, skeletons.

Rest pose: upright, arms hanging, looking along -y. 1.85 m tall with a large head, so that a face reads from afar."""


def _sides(rows):
    """Each (name, head, tail, parent) for the left side, and mirrored for the right."""
    bones = {}
    for side, sign in (("L", 1), ("R", -1)):
        for name, head, tail, parent in rows:
            def at(p):
                return p[0] * sign, p[1], p[2]

            bones[name.replace("*", side)] = (at(head), at(tail), parent.replace("*", side))
    return bones


BONES = {
    # Moves the body; its way over the ground is the root motion.
    "Bip01": ((0, 0, 0.82), (0, 0, 0.92), None),
    "Bip01 Pelvis": ((0, 0, 0.82), (0, 0, 0.9), "Bip01"),
    "Bip01 Spine": ((0, 0, 0.9), (0, 0, 1.12), "Bip01 Pelvis"),
    "Bip01 Spine1": ((0, 0, 1.12), (0, 0, 1.34), "Bip01 Spine"),
    "Bip01 Neck": ((0, 0, 1.34), (0, 0, 1.4), "Bip01 Spine1"),
    "Bip01 Head": ((0, 0, 1.4), (0, 0, 1.85), "Bip01 Neck"),
    # Projectiles aim here.
    "BP_Spine": ((0, 0, 1.15), (0, 0, 1.25), "Bip01 Spine1"),
    # Effects that surround the body.
    "BP_Buff": ((0, 0, 0.95), (0, 0, 1.05), "Bip01"),
    # Where a grabbed victim hangs.
    "BP_Grab": ((0, -0.55, 1.1), (0, -0.55, 1.2), "Bip01 Spine1"),
    # On the ground, does not follow the body.
    "BP_Step": ((0, 0, 0.0), (0, 0, 0.1), None),
    **_sides([("Bip01 * UpperArm", (0.25, 0, 1.28), (0.3, 0, 1.0), "Bip01 Spine1"),
              ("Bip01 * Forearm", (0.3, 0, 1.0), (0.32, 0, 0.74), "Bip01 * UpperArm"),
              ("Bip01 * Hand", (0.32, 0, 0.74), (0.32, 0, 0.62), "Bip01 * Forearm"),
              ("BP_*_Hand", (0.32, 0, 0.68), (0.32, -0.1, 0.68), "Bip01 * Hand"),
              ("Bip01 * Thigh", (0.11, 0, 0.8), (0.11, 0, 0.44), "Bip01 Pelvis"),
              ("Bip01 * Calf", (0.11, 0, 0.44), (0.11, 0, 0.08), "Bip01 * Thigh"),
              ("Bip01 * Foot", (0.11, 0, 0.08), (0.11, -0.14, 0.02), "Bip01 * Calf")]),
    # Weapons hang here, blade along the bone: Prop1 in the right hand, Prop2 in the left.
    "Bip01 Prop1": ((-0.32, 0, 0.68), (-0.32, -0.12, 0.68), "Bip01 R Hand"),
    "Bip01 Prop2": ((0.32, 0, 0.68), (0.32, -0.12, 0.68), "Bip01 L Hand"),
}
