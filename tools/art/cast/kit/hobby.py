"""Hobby's rule: the smoothest cubic curves through given points. A point is a complex number, a segment is four of them.

The letters are his: z are the points, d the distances between them, psi the angles by which the chords turn, and theta and phi
the angles to its chord at which a segment leaves and arrives.
"""

import cmath
from math import cos, pi, sin, sqrt


def _velocity(theta, phi):
    """How far a control point lies from its knot, as a share of the chord."""
    lean = sqrt(2) * (sin(theta) - sin(phi) / 16) * (sin(phi) - sin(theta) / 16) * (cos(theta) - cos(phi))
    return (2 + lean) / (3 * (1 + 0.5 * (sqrt(5) - 1) * cos(theta) + 0.5 * (3 - sqrt(5)) * cos(phi)))


def _solve(matrix, b):
    """Gaussian elimination, with pivoting."""
    n = len(b)
    rows = [r[:] + [v] for r, v in zip(matrix, b)]
    for i in range(n):
        p = max(range(i, n), key=lambda r: abs(rows[r][i]))
        rows[i], rows[p] = rows[p], rows[i]
        for r in range(i + 1, n):
            f = rows[r][i] / rows[i][i]
            if f:
                for c in range(i, n + 1):
                    rows[r][c] -= f * rows[i][c]
    x = [0] * n
    for i in range(n - 1, -1, -1):
        x[i] = (rows[i][n] - sum(rows[i][c] * x[c] for c in range(i + 1, n))) / rows[i][i]
    return x


def _wrap_angle(a):
    while a > pi:
        a -= 2 * pi
    while a <= -pi:
        a += 2 * pi
    return a


def _segments(z, theta, phi):
    out = []
    for k in range(len(theta)):
        a, b = z[k], z[(k + 1) % len(z)]
        d = b - a
        u = a + cmath.exp(1j * theta[k]) * d * _velocity(theta[k], phi[k])
        v = b - cmath.exp(-1j * phi[k]) * d * _velocity(phi[k], theta[k])
        out.append((a, u, v, b))
    return out


def open_curve(z, d0=None, d1=None):
    """d0 and d1 are the directions at its ends, where they are given."""
    n = len(z) - 1
    d = [abs(z[k + 1] - z[k]) or 1e-6 for k in range(n)]
    if n == 1 and d0 is None and d1 is None:
        return [(z[0], z[0] + (z[1] - z[0]) / 3, z[0] + (z[1] - z[0]) * 2 / 3, z[1])]
    angles = [cmath.phase(z[k + 1] - z[k]) for k in range(n)]
    psi = [0] + [_wrap_angle(angles[k] - angles[k - 1]) for k in range(1, n)] + [0]
    matrix = [[0.0] * (n + 1) for _ in range(n + 1)]
    b = [0.0] * (n + 1)
    if d0 is None:
        matrix[0][0] = 1
        matrix[0][1] = 1
        b[0] = -psi[1]
    else:
        matrix[0][0] = 1
        b[0] = _wrap_angle(d0 - angles[0])
    for k in range(1, n):
        matrix[k][k - 1] = 1 / d[k - 1]
        matrix[k][k] = 2 / d[k - 1] + 2 / d[k]
        matrix[k][k + 1] = 1 / d[k]
        b[k] = -2 / d[k - 1] * psi[k] - psi[k + 1] / d[k]
    if d1 is None:
        matrix[n][n - 1] = 1
        matrix[n][n] = 1
    else:
        matrix[n][n] = 1
        b[n] = _wrap_angle(d1 - angles[n - 1])
    theta = _solve(matrix, b)
    return _segments(z, theta[:n], [-psi[k + 1] - theta[k + 1] for k in range(n)])


def closed_curve(z):
    n = len(z)
    d = [abs(z[(k + 1) % n] - z[k]) or 1e-6 for k in range(n)]
    angles = [cmath.phase(z[(k + 1) % n] - z[k]) for k in range(n)]
    psi = [_wrap_angle(angles[k] - angles[k - 1]) for k in range(n)]
    matrix = [[0.0] * n for _ in range(n)]
    b = [0.0] * n
    for k in range(n):
        matrix[k][(k - 1) % n] += 1 / d[k - 1]
        matrix[k][k] += 2 / d[k - 1] + 2 / d[k]
        matrix[k][(k + 1) % n] += 1 / d[k]
        b[k] = -2 / d[k - 1] * psi[k] - psi[(k + 1) % n] / d[k]
    theta = _solve(matrix, b)
    return _segments(z, theta, [-psi[(k + 1) % n] - theta[(k + 1) % n] for k in range(n)])


def point_at(segment, t):
    a, b, c, d = segment
    m = 1 - t
    return m * m * m * a + 3 * m * m * t * b + 3 * m * t * t * c + t * t * t * d


def split_at(segment, t):
    a, b, c, d = segment
    ab, bc, cd = a + (b - a) * t, b + (c - b) * t, c + (d - c) * t
    e, f = ab + (bc - ab) * t, bc + (cd - bc) * t
    g = e + (f - e) * t
    return (a, ab, e, g), (g, f, cd, d)


def time_at_distance(segment, distance, back=False):
    """The t that lies so far along a segment from its start, or back from its end."""
    steps = 60
    walked, previous = 0, point_at(segment, 1 if back else 0)
    for step in range(1, steps + 1):
        t = 1 - step / steps if back else step / steps
        point = point_at(segment, t)
        walked += abs(point - previous)
        if walked >= distance:
            return t
        previous = point
    return 0.5
