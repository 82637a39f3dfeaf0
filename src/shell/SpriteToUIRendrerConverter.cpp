#include "shell/SpriteToUIRendrerConverter.h"

FIELDS(SpriteToUIRendrerConverter, _spriteRenderer, _image)

void SpriteToUIRendrerConverter::onFrame() {
  if (!_spriteRenderer || !_image) return;
  _image->picture = _spriteRenderer->picture;
  _image->color = _spriteRenderer->color;
  _image->grey = _spriteRenderer->grey;
}
