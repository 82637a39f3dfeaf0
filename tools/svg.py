"""Draws SVG texts by librsvg, within this process: most pictures take less than a start of rsvg-convert."""
import ctypes
import re

from PIL import Image

RSVG, CAIRO, GOBJECT = map(ctypes.CDLL, ("librsvg-2.so.2", "libcairo.so.2", "libgobject-2.0.so.0"))
POINTER, REAL = ctypes.c_void_p, ctypes.c_double
for create in (RSVG.rsvg_handle_new_from_data, CAIRO.cairo_image_surface_create_for_data, CAIRO.cairo_recording_surface_create, CAIRO.cairo_create):
    create.restype = POINTER


class Error(ctypes.Structure):
    _fields_ = [("domain", ctypes.c_uint32), ("code", ctypes.c_int), ("message", ctypes.c_char_p)]


def page(drawing):
    """The box that a drawing names as its page: left, top, width, height."""
    return [float(edge) for edge in re.search(r'<svg[^>]* viewBox="([^"]+)"', drawing)[1].split()]


def draw(drawing, surface, scale):
    error, text = ctypes.POINTER(Error)(), drawing.encode()
    handle = POINTER(RSVG.rsvg_handle_new_from_data(text, ctypes.c_size_t(len(text)), ctypes.byref(error)))
    context = POINTER(CAIRO.cairo_create(surface))
    CAIRO.cairo_scale(context, REAL(scale), REAL(scale))
    if not error:
        RSVG.rsvg_handle_render_document(handle, context, (REAL * 4)(0, 0, *page(drawing)[2:]), ctypes.byref(error))
    if error:
        raise SystemExit(f"{error.contents.message.decode()}\n{drawing[:300]}")
    CAIRO.cairo_destroy(context)
    GOBJECT.g_object_unref(handle)


def render(drawing, scale, target):
    """Writes a drawing as a PNG or WebP, as the target's name ends, with so many dots for one unit."""
    width, height = (-int(-edge * scale // 1) for edge in page(drawing)[2:])
    dots = ctypes.create_string_buffer(width * height * 4)
    surface = POINTER(CAIRO.cairo_image_surface_create_for_data(dots, 0, width, height, width * 4))
    draw(drawing, surface, scale)
    CAIRO.cairo_surface_finish(surface)
    CAIRO.cairo_surface_destroy(surface)
    Image.frombuffer("RGBA", (width, height), dots, "raw", "BGRa", 0, 1).save(target, quality=92, method=2)


def shown(drawing):
    """The box around what a drawing shows: left, top, width, height, on its page."""
    surface = POINTER(CAIRO.cairo_recording_surface_create(0x3000, (REAL * 4)(0, 0, *page(drawing)[2:])))
    draw(drawing, surface, 1)
    box = (REAL * 4)()
    CAIRO.cairo_recording_surface_ink_extents(surface, *(ctypes.byref(box, i * 8) for i in range(4)))
    CAIRO.cairo_surface_destroy(surface)
    return list(box)
