#pragma once

#include <deque>

#include "platform/interface/ScrollView.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Client
{
    // The latest errors and status lines, each in a field from which it can be copied.
    struct LogUIController : Component
    {
        static constexpr size_t MostLines = 100;

        Required<ScrollView> Grid;
        Required<TextInput> PrefabText;

        FIELDS_AFTER(Component, Grid, PrefabText)

        void OnWake() override;

    private:
        void Add(const std::string& text, bool isStatus);

        std::deque<Link<TextInput>> lines_;
    };
}
