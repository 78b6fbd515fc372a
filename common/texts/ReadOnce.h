#pragma once

#include <optional>
#include <utility>

#include "common/texts/TextTables.h"

namespace Trelvane::Common::TextLocalExt
{
    // What is made of a table when it is first asked for. It stays in the language of that moment; only another
    // loader makes it be read again.
    template <class T>
    class ReadOnce
    {
    public:
        using Read = T (*)();

        explicit ReadOnce(Read read) : read_(read) {}

        T& operator*()
        {
            const int loader = LoadersInstalled();
            if (!value_ || loader_ != loader)
                value_ = read_();
            loader_ = loader;
            return *value_;
        }

        // Another value in its place, until there is another loader.
        void Set(T value)
        {
            value_ = std::move(value);
            loader_ = LoadersInstalled();
        }

    private:
        Read read_;
        std::optional<T> value_;
        int loader_ = 0;
    };
}
