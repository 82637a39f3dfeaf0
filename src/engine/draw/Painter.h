// Draws pictures, texts and shapes, each with its own transform. y grows upwards. What lies in the same texture goes to
// the graphics side in one call, in the order in which it was asked for.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/draw/TextLayout.h"

struct SDL_Texture;

// Where a picture that shows only in part begins: a gauge, a skill that loads. Round goes clockwise from the top.
ENUM(FillFrom, Left, Right, Bottom, Top, Round)
ENUM(Spread, Stretched, Sliced, Tiled)

// How a picture is drawn.
struct Brush {
  Color color;     // A part above 1 lights the picture up, until at 2 it is a silhouette of that colour.
  float grey = 0;  // From 0 to 1.
  Spread spread = Spread::Stretched;
  FillFrom fillFrom = FillFrom::Left;
  float fill = 1;  // The part of it that shows.
};

// How a text is drawn. Widths are parts of its size, so that they shrink with it.
struct TextBrush {
  Color color = {1, 0.957f, 0.863f};
  std::optional<Color> lowerColor;  // Runs from the one to the other, down each line.
  float outline = 0;
  Color outlineColor = {0.141f, 0.063f, 0.247f};
  Vec2 shadow;
  float shadowBlur = 0;
  Color shadowColor = {0, 0, 0, 0};
};

class Painter {
 public:
  // Begins and ends a frame on the screen.
  void begin(Color background);
  void end();

  // From what is drawn to pixels, from the lower left corner.
  Matrix view;

  // The box is that of the thing; the picture's margin lies around it.
  void picture(const Picture& picture, const Matrix& place, Box box, const Brush& brush = {});
  void text(const TextLayout& text, const Matrix& place, const TextBrush& brush = {}, Color tint = {});
  void box(const Matrix& place, Box box, Color color);

  // A band of triangles: each corner makes one with the two before it.
  struct Corner {
    Vec2 point;
    Color color;
  };
  void band(const Matrix& place, const std::vector<Corner>& corners);

  // Until `unclip`, nothing is drawn outside of this box, nor of those that hold around it.
  void clip(const Matrix& place, Box box);
  void unclip();

  // Between these, things are drawn on a layer of their own, which then is laid over the rest as one picture.
  void openLayer();
  void closeLayer(float alpha = 1);
  // Makes a hole in the shape of a picture, or in that of the box, into the layer.
  void erase(const Picture& picture, const Matrix& place, Box box);

 private:
  struct Tone {
    std::uint8_t r, g, b, a;
  };
  struct Vertex {
    Vec2 point;
    Tone tone;
    Vec2 spot;  // In the texture.
  };
  static Tone toneOf(Color color, float share = 1, bool covers = true);

  Matrix pixels(const Matrix& place) const;
  bool isSeen(const Matrix& pixels, Box box) const;
  void use(SDL_Texture* texture, bool shared, bool erasing = false);
  void useWhite(bool erasing = false);
  void quad(const Matrix& pixels, Box box, Vec2 lowSpot, Vec2 highSpot, Tone lower, Tone upper);
  void spread(const Picture& picture, const Matrix& pixels, const TextureArea& area, Box box, const Brush& brush,
              Tone tone);
  void slice(const Matrix& pixels, const TextureArea& area, Box box, float fill, Tone tone);
  void prepare(const TextLayout& text, float scale, const TextBrush& brush);
  void letters(const TextLayout& text, const Matrix& pixels, const Glyph* TextLayout::Drawn::Parts::*part, Vec2 offset,
               Color tint, const TextBrush* brush);
  void flush();
  void drawOn(SDL_Texture* target);
  void applyClip();

  Vec2 size;
  SDL_Texture* texture = nullptr;
  bool isShared = false, isErasing = false;
  std::vector<Vertex> vertices;
  std::vector<int> order;  // Three vertices for each triangle.
  std::vector<Box> clips;
  std::vector<SDL_Texture*> layers;
  std::size_t openLayers = 0;
};
