/*
 * Fills the first three Rage slots of a hero with three ability points and then has a fourth
 * ability placed on one of them. The result is read in two places: the hero's own slots and the
 * counters of sent requests. No server answers here, so the test sees the state between asking and
 * being answered.
 */
#include "client/heroes/growth/AbilitySlots.h"

#include <gtest/gtest.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerController.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/player/heroes/Character.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    TEST(AbilitySlotsTest, WithoutAFreePointAnAbilityTakesThePlaceOfAnother)
    {
        FrameLoop loop(0.1f);
        ServerController::Game = MakeRef<GameClient>();
        Object::Create().AddComponent<PlayerModel>();
        auto& hero = *(PlayerModel::I->Character = MakeRef<Character>());
        std::vector<EAbility> fitting;
        for (const auto& [id, ability] : PlayerAbilityCollection::Abilities())
            if (id != EAbility::None && ability.Energy == EAbilityEnergy::Rage && AbilitySlots::GetFirstSlot(id) == 0)
                fitting.push_back(id);
        // Three abilities fill the slots and fitting[3] is the newcomer, so four are the least
        // that will do.
        ASSERT_GT(fitting.size(), 3u);
        for (size_t i = 0; i < 3; ++i)
            hero.Abilities.Rage[i] = fitting[i];
        ASSERT_EQ(hero.GetAbilityPoints(), 3);

        const auto sent = [](OperationCode code) { return RequestCounts::Counts[code].Sent; };
        // The counters are static and may have moved already, so the checks compare with these
        // starting values.
        const int added = sent(OperationCode::AddAbility), removed = sent(OperationCode::RemoveAbility);
        auto& asker = Object::Create().AddComponent<Button>();
        AbilitySlots::Place(asker, 1, fitting[1]); // where it stands already
        EXPECT_EQ(sent(OperationCode::AddAbility), added);
        AbilitySlots::Place(asker, 1, fitting[3]);
        // Slot 1 loses fitting[1] at once, but fitting[3] isn't entered yet. The two requests,
        // removal and addition, both leave within the same call.
        EXPECT_EQ(hero.Abilities.Rage[1], EAbility::None) << "until the server has answered";
        EXPECT_EQ(sent(OperationCode::RemoveAbility), removed + 1);
        EXPECT_EQ(sent(OperationCode::AddAbility), added + 1);
    }
}
