// A handle to a list that several owners may share: assigning it shares the list, `copy()` copies it.
// A new List is an empty one; `nullptr` is no list at all, which is not the same. Reading outside throws.
#pragma once

#include <atomic>
#include <deque>
#include <initializer_list>

#include "engine/type/Absent.h"

// What lists share, whatever their items: the compiler does this once, and not for each kind of list as with
// std::shared_ptr.
class SharedItems {
 public:
  struct Held {
    virtual ~Held() = default;
    std::atomic<int> holders = 1;
  };

  SharedItems(Held* held = nullptr) : held(held) {}
  SharedItems(const SharedItems& other) : held(other.held) {
    if (held) held->holders.fetch_add(1, std::memory_order_relaxed);
  }
  SharedItems(SharedItems&& other) noexcept : held(std::exchange(other.held, nullptr)) {}
  ~SharedItems() {
    // The only holder needn't count: nobody else can become one meanwhile.
    if (held && (held->holders.load(std::memory_order_acquire) == 1 ||
                 held->holders.fetch_sub(1, std::memory_order_acq_rel) == 1))
      delete held;
  }
  SharedItems& operator=(SharedItems other) noexcept { return std::swap(held, other.held), *this; }
  Held* get() const { return held; }

 private:
  Held* held;
};

template <class T>
class List {
 public:
  using Element = T;
  using Storage = std::conditional_t<std::is_same_v<T, bool>, std::deque<bool>, std::vector<T>>;

  List() : held(new Items()) {}
  List(std::nullptr_t) {}
  List(std::initializer_list<T> items) : held(new Items(items)) {}
  explicit List(std::size_t size, const T& value = T()) : held(new Items(size, value)) {}
  template <class Iterator>
  List(Iterator from, Iterator to) : held(new Items(from, to)) {}

  bool operator==(std::nullptr_t) const { return !held.get(); }
  bool sameAs(const List& other) const { return held.get() == other.held.get(); }
  List copy() const { return held.get() ? List(items().begin(), items().end()) : List(nullptr); }

  int size() const { return static_cast<int>(items().size()); }
  bool empty() const { return items().empty(); }
  bool has(int place) const { return place >= 0 && place < size(); }
  T& operator[](int place) const {
    auto& all = items();
    if (place < 0 || static_cast<std::size_t>(place) >= all.size()) throwOutside(typeid(T), place, all.size());
    return all[place];
  }
  T& front() const { return (*this)[0]; }
  T& back() const { return (*this)[size() - 1]; }

  void add(T item) const { items().push_back(std::move(item)); }
  void addAll(const List& other) const {
    for (int i = 0, end = other.size(); i < end; ++i) add(other[i]);
  }
  void insert(int place, T item) const {
    if (place != size()) (*this)[place];
    items().insert(items().begin() + place, std::move(item));
  }
  void removeAt(int place) const {
    (*this)[place];
    items().erase(items().begin() + place);
  }
  bool remove(const T& item) const {
    int place = indexOf(item);
    if (place >= 0) removeAt(place);
    return place >= 0;
  }
  template <class Test>
  int removeIf(Test test) const {
    return static_cast<int>(std::erase_if(items(), test));
  }
  void clear() const { items().clear(); }
  void resize(int size) const { items().resize(size); }

  int indexOf(const T& item) const {
    auto& all = items();
    auto found = std::find(all.begin(), all.end(), item);
    return found == all.end() ? -1 : static_cast<int>(found - all.begin());
  }
  bool contains(const T& item) const { return indexOf(item) >= 0; }
  // The first item that passes the test, or nothing.
  template <class Test>
  T* find(Test test) const {
    auto& all = items();
    auto found = std::find_if(all.begin(), all.end(), test);
    return found == all.end() ? nullptr : &*found;
  }

  // The plain container, for the standard algorithms.
  Storage& items() const {
    if (!held.get()) throwAbsent(typeid(List));
    return static_cast<Items*>(held.get())->all;
  }

  // Goes by place and looks at the size anew at each step, so a loop survives a list that changes under it.
  class Walk {
   public:
    Walk(const List& list) : storage(&list.items()), held(list.held) {}
    T& operator*() const { return (*storage)[place]; }
    Walk& operator++() { return ++place, *this; }
    bool operator!=(std::nullptr_t) const { return place < storage->size(); }

   private:
    Storage* storage;
    std::size_t place = 0;
    SharedItems held;
  };
  Walk begin() const { return *this; }
  std::nullptr_t end() const { return nullptr; }

 private:
  struct Items final : SharedItems::Held {
    template <class... Args>
    explicit Items(Args&&... args) : all(std::forward<Args>(args)...) {}
    Storage all;
  };
  SharedItems held;
};
