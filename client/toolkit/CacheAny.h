#pragma once

#include <string>
#include <type_traits>

#include "platform/objects/Object.h"

namespace Trelvane::Client
{
    // An object template by its path, as a component at its top, its transform or itself. What is not there is none
    // without a word. The platform reads each file once and keeps it; one that was missing is looked for again.
    template <class T>
    struct CacheAny
    {
        static T* Load(const std::string& path);
    };

    template <>
    Object* CacheAny<Object>::Load(const std::string& path);

    template <class T>
    T* CacheAny<T>::Load(const std::string& path)
    {
        auto* object = CacheAny<Object>::Load(path);
        return object ? object->template GetComponent<T>() : nullptr;
    }
}
