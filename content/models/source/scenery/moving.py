"""What shines, flies and shows the way in a place: `things` of its scene, as ../../../scenes/README.md tells them."""

TO_CAMERA = dict(kind="LookCamera", upright=False)


def shine(picture, colour, strength, depth=-5):
    """Lets a thing's picture add light to what lies behind it."""
    return dict(kind="CreateShaderParticleAdd", depth=depth, picture=picture, color=[*colour, 1], alpha=[strength] * 4)


def halo(name, at, size, colour, strength):
    """The soft light around a lamp."""
    return dict(name=name, picture="pictures/effects/glow.png", at=at, scale=size,
                components=[shine("glow", colour, strength), TO_CAMERA])


def guide(barrier, samples, **points):
    """Arrows over the ground that lead through the named points (x, y, z) to a barrier or the portal: they come when it
    opens. `samples` of them go from each point to the next."""
    way = f"way_{barrier}"
    line = dict(kind="MapWayPoint_line", points=[f"Things/{way}/{name}" for name in points], samples=samples,
                dash=f"Things/{way}/dash")
    return dict(name=way, components=[line], children=[dict(name=name, at=list(at)) for name, at in points.items()]
                + [dict(name="dash", active=False, picture="pictures/places/way.svg")])


def arrows(barrier, *places):
    """Likewise, through places (x, z)."""
    return guide(barrier, 6 if len(places) < 3 else 4, **{f"point{i}": (x, 0.16, z) for i, (x, z) in enumerate(places)})


def route(name, points):
    """Where something flies."""
    return dict(name=name, children=[dict(at=list(point)) for point in points])


def swoop(route, seconds, **style):
    """Lets a thing fly along a route, again and again or with the style "once"."""
    return dict(kind="CreateSwoop", pathName=route, **style, duration=seconds)


def bird(name, kind, at, size, beat):
    """A bird as one sees it from above, which beats its wings; `beat` are the seconds of a picture."""
    return dict(name=name, at=list(at), rotation=[90, 0, 0], scale=[*size, 1], picture=f"pictures/places/{kind}.svg",
                components=[dict(kind="TextureUVAnimation", sheet=kind, columns=4, interval=beat, loops=-1)])
