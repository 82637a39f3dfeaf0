// Scenes and templates, as files that people write:
//
//   { "name": "menu", "size": [400, 300], "anchor": "bottom", "at": [0, 16],
//     "Image": { "picture": "ui/panel" },                       // a component: its described fields
//     "UI_Menu": { "title": "title" },                          // a reference names an id of the same file
//     "children": [
//       { "id": "title", "Label": { "text": "Selvane" } },
//       { "id": "play", "use": "ui/button-go", "label.text": "Jouer" }  // a template, with one of its parts changed
//     ] }
//
// Own properties of an object: name, id, active, at, size, extra, pivot, anchor (a name, or [left, bottom, right,
// top]), margins (of a stretched box: left, bottom, right, top), turn, scale, children, use. "label.text" sets a field
// of the part "label" inside a used template; parts of parts: "row.label.text".
#pragma once

#include "engine/object/Object.h"

// Makes the objects of assets/scenes/NAME.json below `parent`. No hook runs.
// A mistake in the file throws one line: file, object, field, what was expected.
void buildScene(const std::string& name, Object& parent);

// Makes the object of assets/templates/NAME.json. Most code wants a Template, which is built once and copied.
Object& buildTemplate(const std::string& name, Object& parent);

// Copies an object with all below it: described fields too, references inside it lead to the copy. Listeners are not
// copied. Where the new parent is awake, the created hooks run inside this call.
Object& copy(const Object& source, Object& parent);

// A picture of an object as it stands now: its pictures and texts alone, without anything that it does.
Object& copyLooks(const Object& source, Object& parent);
