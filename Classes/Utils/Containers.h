#pragma once

#include <algorithm>
#include <map>
#include <vector>

namespace RZ {

/// Deletes all objects that the map owns, and empties the map. Nothing uses it yet: no map of the game owns plain
/// pointers.
template <class Key, class T>
void deleteInMap(std::map<Key, T*>& map) {
    for (const auto& [key, value] : map) delete value;
    map.clear();
}

/// Appends the map's values to `values`, sorted by their keys. Nothing uses it yet.
template <class Key, class T>
void mapToVector(const std::map<Key, T>& map, std::vector<T>& values) {
    for (const auto& [key, value] : map) values.push_back(value);
}

template <class T>
bool isContainsInVector(const std::vector<T>& values, const T& value) {
    return std::find(values.begin(), values.end(), value) != values.end();
}

}  // namespace RZ
