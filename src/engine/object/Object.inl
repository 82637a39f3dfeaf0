// Searches by type. A component is found by its own type, by a base or by an interface.
#pragma once

template <class T>
T* Object::get() const {
  for (auto& part : parts)
    if (auto* found = dynamic_cast<T*>(part.get()); found && !part->forgotten()) return found;
  return nullptr;
}

template <class T>
T* Object::inParents() const {
  for (auto* one = this; one; one = one->above)
    if (T* found = one->get<T>()) return found;
  return nullptr;
}

template <class T>
T* Object::inChildren(bool hiddenToo) const {
  if (!hiddenToo && !live) return nullptr;
  if (T* found = get<T>()) return found;
  for (auto* child : below)
    if (T* found = child->inChildren<T>(hiddenToo)) return found;
  return nullptr;
}

template <class T>
void Object::eachInChildren(const std::function<void(T&)>& visit, bool hiddenToo) const {
  if (!hiddenToo && !live) return;
  for (auto& part : parts)
    if (auto* found = dynamic_cast<T*>(part.get())) visit(*found);
  for (auto* child : below) child->eachInChildren<T>(visit, hiddenToo);
}
