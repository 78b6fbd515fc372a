/*
 * Wraps a list in an object with one field when writing and unwraps it when reading, so that each
 * method accepts the shape the other one makes.
 */
#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Client
{
    // Lists as JSON, in an object with the one field "Items".
    struct JsonUtilityArrays
    {
        template <class T>
        static std::string ToJson(const std::vector<T>& items, bool prettyPrint = false)
        {
            // These breaks only set the outer braces apart; the layout inside the list is up to
            // ToJsonMin.
            const std::string end = prettyPrint ? "\n" : "";
            return "{" + end + "\"Items\":" + Serialization::ToJsonMin(items, prettyPrint) + end + "}";
        }

        template <class T>
        static Result<std::vector<T>> FromJson(std::string_view text)
        {
            auto wrapped = Serialization::FromJson<OrderedMap<std::string, std::vector<T>>>(text);
            // A parse error is passed on unchanged; otherwise the list is moved out of the
            // temporary map.
            return wrapped ? Result<std::vector<T>>(std::move((*wrapped)["Items"])) : Failure{wrapped.Error()};
        }
    };
}
