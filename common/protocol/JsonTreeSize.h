#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    // How often a member name was met in a payload, and how many characters it took.
    struct Sizes
    {
        int Count = 0;
        int Size = 0;
    };

    // Tells which members make a payload large.
    class JsonTreeSize
    {
    public:
        using Lengths = OrderedMap<std::string, Sizes>;

        // The length of one value; the length of its compact JSON unless set otherwise.
        std::function<int(const Type&, const void*)> GetLength = [](const Type& type, const void* value)
        { return static_cast<int>(Codec::WriteJson(type, value, Codec::ETypeNames::None, false).size()); };

        // A line for each member that could not be measured.
        std::vector<std::string> Logs;

        template <class T>
        Lengths GetSize(const T& value)
        {
            return Measure(TypeOf<T>(), &value);
        }

    private:
        struct Walk;
        Lengths Measure(const Type& type, const void* root);
    };
}
