#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/quests/dialogs/NextDialog.h"
#include "common/quests/persons/ECharacterTrait.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct QuestPersonType;

    // What one hero and one quest person have between them.
    struct QuestPerson
    {
        EMob Id = EMob::No;
        int TrustToPlayer = 0;
        int MaxTrust = 0; // stored, but read by no rule
        int DeathCount = 0;
        std::vector<NextDialog> NextDialogs; // to be offered in this order

        FIELDS(Id, TrustToPlayer, MaxTrust, DeathCount, NextDialogs)

        QuestPerson() = default;
        explicit QuestPerson(Ref<const QuestPersonType> type); // just met

        // None for a person that no table knows.
        Ref<const QuestPersonType> GetPersonType() const;
        void SetPersonType(Ref<const QuestPersonType> type) { type_ = std::move(type); }

        void AddDao(ECharacterTrait trait, float questPersonDao); // trust by his relation to the trait
        float GetTrustToPlayerPercent() const;                    // 1 is the last reward

        void SetNextDialog(const std::string& dialog, bool clearOld);
        void AddNextDialogForce(const std::string& title, const std::string& conditions, const std::string& trigger);

        std::string ToDebugString() const;
        std::string ToString() const { return ToDebugString(); }

    private:
        mutable Ref<const QuestPersonType> type_;
    };
}
