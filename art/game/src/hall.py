#!/usr/bin/env python3
"""Draws the hall and the net as the two cameras of the serve game see them: python3 src/hall.py

The poses are those of MiniGameManager. Metres: x along the court, the net at 0, y up, z across.
"""
import math
import pathlib
import re

HERE = pathlib.Path(__file__).resolve().parent.parent
MATCH = HERE.parent / "match"
WIDTH, HEIGHT = 2640, 1200  # a margin of 5 % beyond the screen, for when it shakes
SHIRTS = "5A9AEE 52B284 F59547 8E9CB0 34BACC A678E2 565A6A E8E4CE".split()
HALF, SIDE, ATTACK = 8, 4.3, 2.7  # of the court
NET = 1.95


class View:
    """Looks along the court, ahead or back, and so many degrees to the right of that."""

    def __init__(self, place, pitch, looks_ahead, turn, angle):
        self.place, self.ahead = place, 1 if looks_ahead else -1
        self.along, self.aside = math.cos(math.radians(turn)), math.sin(math.radians(turn))
        self.cos, self.sin = math.cos(math.radians(pitch)), math.sin(math.radians(pitch))
        self.focal = 540 / math.tan(math.radians(angle / 2))

    def seen(self, x, y, z):
        """To the right, up and away."""
        x, up, z = (x - self.place[0]) * self.ahead, y - self.place[1], -(z - self.place[2]) * self.ahead
        return z * self.along - x * self.aside, up, x * self.along + z * self.aside

    def depth(self, x, y, z):
        _, up, along = self.seen(x, y, z)
        return along * self.cos - up * self.sin

    def point(self, x, y, z):
        right, up, along = self.seen(x, y, z)
        depth = max(along * self.cos - up * self.sin, 0.4)
        return (WIDTH / 2 + right * self.focal / depth,
                HEIGHT / 2 - (along * self.sin + up * self.cos) * self.focal / depth)

    def path(self, points):
        return "M" + "L".join("%.1f %.1f" % self.point(*p) for p in points) + "Z"

    def area(self, points, fill, more=""):
        return f'<path d="{self.path(points)}" fill="{fill}"{more}/>'

    def floor(self, x1, x2, z1, z2, fill, more=""):
        return self.area([(x1, 0, z1), (x1, 0, z2), (x2, 0, z2), (x2, 0, z1)], fill, more)

    def wall(self, x, y1, y2, z1, z2, fill, more=""):
        return self.area([(x, y1, z1), (x, y2, z1), (x, y2, z2), (x, y1, z2)], fill, more)


def picture(name, title, parts):
    text = (f'<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" version="1.1" '
            f'width="{WIDTH}" height="{HEIGHT}" viewBox="0 0 {WIDTH} {HEIGHT}">\n<title>{title}</title>\n')
    (HERE / f"{name}.svg").write_text(text + "\n".join(parts) + "\n</svg>\n")


def inner(name):
    text = (MATCH / f"{name}.svg").read_text()
    return re.search(r"<title>.*?</title>(.*)</svg>", text, re.S).group(1).strip().replace("id=", "class=")


def spectators():
    """Shirts in the colour of their user, with head and hands over them."""
    parts = ["<defs>"]
    for pose in range(1, 9):
        for cut in range(1, 4):
            shirt = inner(f"fan_{pose}_{cut}_tint").replace('"#FFF"', '"currentColor"')
            shirt = shirt.replace('"#D6D6DC"', '"#000" fill-opacity=".15"')
            parts.append(f'<g id="f{pose}{cut}">{shirt}{inner(f"fan_{pose}_{cut}")}</g>')
    return parts + ["</defs>"]


def stands(view, end):
    """Boards and seven rows behind the end line at that side."""
    far, parts = 13 * end, spectators()
    parts.append(f'<rect width="{WIDTH}" height="{HEIGHT}" fill="#1D2F60"/>')
    for row in reversed(range(7)):
        x, y = (13.6 + 0.95 * row) * end, 1.05 + 0.74 * row
        parts.append(view.wall(x, y - 1.4, y, -40, 40, "#3F63AE"))
        parts.append(view.wall(x, y - 0.08, y, -40, 40, "#6F96DC"))
        for seat in range(-36, 37):
            number = (seat * 7 + row * 13) % 23
            if number == 5:
                continue  # an empty seat
            z = seat * 0.98 + (0.49 if row % 2 else 0)
            px, py = view.point(x, y + 0.25, z)
            scale = view.focal / view.depth(x, y, z) / 100
            if not -120 * scale < px < WIDTH + 120 * scale or py < -80 * scale:
                continue
            pose, cut = 1 + (number * 5 + row) % 8, 1 + (number + seat) % 3
            flip = -1 if (seat + row) % 2 else 1
            parts.append(f'<use xlink:href="#f{pose}{cut}" color="#{SHIRTS[(seat // 4 + row // 3) % 8]}" '
                         f'transform="translate({px:.0f} {py:.0f}) scale({scale * flip:.3f} {scale:.3f}) translate(-120 -160)"/>')
        parts.append(f'<rect width="{WIDTH}" height="{HEIGHT}" fill="#2A4C8E" opacity=".13"/>')
    parts.append(f'<rect width="{WIDTH}" height="{HEIGHT}" fill="#2A4C8E" opacity=".2"/>')
    for i, board in enumerate(range(-12, 13)):
        name = ["play_fair", "1", "2", "ball", "3", "4", "play_together", "5", "6", "ball", "7", "8"][i % 12]
        width = {"play_together": 4.5, "ball": 1.5}.get(name, 3)
        parts.append((width, name))
    boards, widths = [], [p for p in parts if isinstance(p, tuple)]
    parts = [p for p in parts if not isinstance(p, tuple)]
    z = -sum(w for w, _ in widths) / 2
    for width, name in widths:
        left, right = (z + width, z) if view.ahead > 0 else (z, z + width)
        (ax, ay), (bx, by), (_, low) = view.point(far, 1, left), view.point(far, 1, right), view.point(far, 0, left)
        if bx > 0 and ax < WIDTH:
            boards.append(f'<g transform="matrix({(bx - ax) / (width * 100):.4f} {(by - ay) / (width * 100):.4f} 0 {(low - ay) / 100:.4f} {ax:.1f} {ay:.1f})">{inner("board_" + name)}</g>')
        z += width
    return parts + boards


def court(view):
    parts = ['<defs><linearGradient id="floor" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#35599A"/>'
             '<stop offset="1" stop-color="#4474BE"/></linearGradient></defs>',
             view.floor(-13, 13, -40, 40, "url(#floor)"),
             view.floor(-30, -13, -40, 40, "#4474BE") if view.ahead > 0 else view.floor(13, 30, -40, 40, "#4474BE")]
    parts.append(view.floor(-HALF, HALF, -SIDE, SIDE, "#D9975F"))
    boards = 20
    for i in range(boards):
        if i % 2:
            z = -SIDE + 2 * SIDE * i / boards
            parts.append(view.floor(-HALF, HALF, z, z + 2 * SIDE / boards, "#C98650", ' opacity=".28"'))
    parts.append(view.floor(-ATTACK, ATTACK, -SIDE, SIDE, "#C27A45"))
    line = 0.07
    for x in (-HALF, -ATTACK, 0, ATTACK, HALF):
        parts.append(view.floor(x - line, x + line, -SIDE, SIDE, "#FFF"))
    for z in (-SIDE, SIDE):
        parts.append(view.floor(-HALF - line, HALF + line, z - line, z + line, "#FFF"))
    parts.append(view.floor(-0.5, 0.5, -SIDE, SIDE, "#3A1E0C", ' opacity=".16"'))  # the net's shadow
    return parts


def net(view):
    low, out, parts = NET - 1, SIDE + 0.35, []
    post = "#E5485B"
    for z in (-out - 0.12, out):
        parts.append(view.wall(0, 0, NET + 0.12, z, z + 0.12, post, ' stroke="#6E1626" stroke-width="3" stroke-linejoin="round"'))
    parts.append(view.wall(0, low, NET, -out, out, "#C9DAFF", ' opacity=".16"'))
    lines = []
    for i in range(1, 10):
        y = low + i / 10
        lines.append("M%.1f %.1fL%.1f %.1f" % (*view.point(0, y, -out), *view.point(0, y, out)))
    for i in range(94):
        z = -out + 2 * out * i / 93
        lines.append("M%.1f %.1fL%.1f %.1f" % (*view.point(0, low, z), *view.point(0, NET, z)))
    parts.append(f'<path d="{"".join(lines)}" stroke="#EAF1FF" stroke-width="1.6" opacity=".62" fill="none"/>')
    edge = ' stroke="#2A3B66" stroke-width="2" stroke-linejoin="round"'
    parts.append(view.wall(0, low, low + 0.05, -out, out, "#FFF", edge))
    parts.append(view.wall(0, NET - 0.09, NET, -out, out, "#FFF", edge))
    for z in (-SIDE, SIDE):
        for i in range(9):
            y = low + i * 0.2
            parts.append(view.wall(0, y, y + 0.2, z - 0.025, z + 0.025, "#FF5468" if i % 2 == 0 else "#FFF"))
    return parts


def lights(view):
    return ['<defs><linearGradient id="dusk" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#0C1833" stop-opacity=".62"/>'
            '<stop offset=".34" stop-color="#0C1833" stop-opacity="0"/></linearGradient></defs>',
            f'<rect width="{WIDTH}" height="{HEIGHT}" fill="url(#dusk)"/>']


serve = View((-16.4, 3.6, 0), 11.5, True, 0, 36)
target = View((15.6, 4.4, -3.7), 17, False, 10, 36)
for name, view, end in (("serve", serve, 1), ("target", target, -1)):
    picture(f"{name}_hall", f"The hall, from the {name}", stands(view, end) + court(view) + lights(view))
    picture(f"{name}_net", f"The net, from the {name}", net(view))
    for what, place in (("feet of the server", (-9, 0, 1.65)), ("head", (-9, 1.9, 1.65)), ("target", (5.46, 0, -2.165)),
                        ("highest toss", (-8.8, 4, 1.2)), ("one metre there", (5.46, 0, -3.165))):
        x, y = view.point(*place)
        print(f"{name}: {what} at {x - WIDTH / 2:.0f} {HEIGHT / 2 - y:.0f}")
