#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/quests/persons/CharacterDao.h"
#include "common/quests/persons/QuestPersonType.h"

namespace Trelvane::Common
{
    // All quest persons and the ways of all hero types, from the tables PQuestPersons and PHeroes.
    class QuestPersonsList
    {
    public:
        using Persons = OrderedMap<EMob, Ref<const QuestPersonType>>;
        using Ways = OrderedMap<EMob, CharacterDao>;

        static const Ways& Heroes();
        static const Persons& QuestPersons();
        static const std::string& TraitsNotFound(); // names in the tables that are no traits
        static std::span<const EQuestReward> RewardsForRandom();
        static Ref<const QuestPersonType> NoPerson();

        static Ref<const QuestPersonType> GetQuestPersonType(EMob p); // or none
        static const CharacterDao& GetDao(EMob p);                    // that of Geox for a hero without a row

        // Puts a type in place of the one with its id.
        static void Register(Ref<const QuestPersonType> type);

        // A table that does not read throws.
        static Persons ParseQuestPersons(std::string_view heroes);
        static Ways ParseHeroes(std::string_view heroes);

        static Ref<QuestPersonType> GenerateFraction(EMob id);

        // Fixed ones, for tests and reports.
        static CharacterDao Glingor();
        static Ref<QuestPersonType> Cap();
    };
}
