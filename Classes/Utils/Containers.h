#pragma once

#include <algorithm>
#include <map>
#include <vector>

namespace RZ {

/// Deletes what a map of owned pointers holds, and empties it.
template <class Key, class T>
void deleteInMap(std::map<Key, T*>& map) {
    for (const auto& [key, value] : map) delete value;
    map.clear();
}

/// Appends a map's values in the order of their keys.
template <class Key, class T>
void mapToVector(const std::map<Key, T>& map, std::vector<T>& values) {
    for (const auto& [key, value] : map) values.push_back(value);
}

template <class T>
bool isContainsInVector(const std::vector<T>& values, const T& value) {
    return std::find(values.begin(), values.end(), value) != values.end();
}

}  // namespace RZ
