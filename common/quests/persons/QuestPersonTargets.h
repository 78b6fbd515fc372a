#pragma once

#include <string>

#include "base/Fields.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    // When a quest person may give the next quest.
    struct QuestPersonTargets
    {
        EMob Id = EMob::No;
        int Quests = 0;    // to be given without waiting
        int NextQuest = 0; // global second

        FIELDS(Id, Quests, NextQuest)

        bool CanGiveQuest() const;
        void OnGiveQuest();
        int GetInterval() const; // seconds
        bool NeedOnMap() const { return Id != EMob::GeneralArgus; }
        std::string ToString() const;
    };
}
