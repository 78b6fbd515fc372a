#pragma once

#include <functional>
#include <string>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Daylik;
    struct QuestPerson;
}

namespace Trelvane::Client
{
    struct EnemyProfile;
    struct Person;

    // On a unit who gives quests: joins him to the hero's record of him, and answers a tap.
    struct QuestPersonProfile : Component
    {
        Ref<Common::QuestPerson> QuestPerson;
        Link<Client::Person> Person;
        Link<EnemyProfile> Mob;
        std::function<std::string()> GetReplica; // what he says without a quest

        FIELDS_AFTER(Component)

        void SetQuestPerson();
        void ShowDialog();
        std::string ToString() const;

        void OnDestroy() override;

    private:
        bool TryShowNextDialog();
        void FinishQuest(const Ref<Daylik>& quest);
    };
}
