#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/quests/dayliks/EQuestReward.h"
#include "common/quests/dialogs/NextDialog.h"
#include "common/quests/persons/ECharacterTrait.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct QuestPerson;

    // A reward that a quest person adds once trust has come so far.
    struct QuestPersonEvent
    {
        int Trust = 0;
        EQuestReward Reward = EQuestReward::None;

        FIELDS(Trust, Reward)

        static QuestPersonEvent Parse(std::string_view source); // "30 Gold"
        std::string ToString() const;
    };

    // How much of the hero's way points for a trait becomes trust.
    struct RelationToTrait
    {
        ECharacterTrait T = ECharacterTrait::None;
        float R = 0;

        FIELDS(T, R)

        std::string ToString() const;
    };

    // What is the same about a quest person for every hero.
    struct QuestPersonType
    {
        static constexpr int BaseTrast = 0;
        static constexpr int StartTrustToPlayerFraction = 30;

        int MaxTrustToPlayer = 200; // where there are no rewards
        EMob Id = EMob::No;
        std::vector<RelationToTrait> Traits;
        std::vector<QuestPersonEvent> Rewards;
        EHeroRace Race = EHeroRace::Admar;
        EHeroClass Class{};
        int StartTrustToPlayer = StartTrustToPlayerFraction;
        std::vector<NextDialog> NextDialogs; // what he has to say first

        FIELDS(MaxTrustToPlayer, Id, Traits, Rewards, Race, Class, StartTrustToPlayer, NextDialogs)

        int GetMaxTrustToPlayer() const; // of the last reward

        // The rewards by their distance from the top: the dearest in the first place, none in the free ones.
        std::vector<const QuestPersonEvent*> GetRewardsLine(int length) const;

        std::vector<QuestPersonEvent> GetActiveRewards(int trust) const;
        std::optional<QuestPersonEvent> GetRandomReward(int trust) const;
    };
}
