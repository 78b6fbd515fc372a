#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "common/quests/dialogs/DialogLine.h"

namespace Trelvane::Common
{
    struct QuestPersonType;

    // A conversation: a tree of lines.
    struct Dialog
    {
        std::string Quest; // its name
        std::vector<Ref<DialogLine>> StartLines;
        std::string ParseInfo; // lines whose upper line is missing

        Dialog() = default;
        explicit Dialog(const std::vector<Ref<DialogLine>>& lines); // builds the tree by the lines' numbers

        // Depth first.
        std::vector<Ref<DialogLine>> GetAllLines() const;

        EMob GetPerson() const; // who begins
        Ref<const QuestPersonType> GetPersonData() const;

        void AddLine(const Ref<DialogLine>& line);
        std::string ToCsvAll(std::string_view separator) const;
        std::string GetEditorText() const;
    };
}
