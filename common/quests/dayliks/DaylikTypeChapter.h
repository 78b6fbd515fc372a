#pragma once

#include "base/Ref.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct Daylik;

    // The quests of the story's chapters.
    class DaylikTypeChapter
    {
    public:
        // The ordinary kind whose guidance holds for a chapter's quest, or the kind itself.
        static ETask GetSuperId(ETask id);

        // The quest of a chapter with its fixed prizes; none for a kind without one.
        static Ref<Daylik> GenerateMissionQuest(ETask id, EMob giver);
    };
}
