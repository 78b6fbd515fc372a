/*
 * Works out a hero's combat values in a fresh profile, so that a page can read them without
 * touching the profile in battle.
 */
#include "client/heroes/overview/HeroFigures.h"

#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Client
{
    Ref<CombatProfile> HeroFigures::Of(Character& hero)
    {
        const Person* fighter = PlayerLinks::PlayerPerson;
        // Only the current hero, matched by address, can have a fighter with a profile in the
        // battle.
        const bool isFighting = &hero == PlayerModel::I->Character.get() && fighter && fighter->CombatProfile;
        // The fighter's profile is copied, so Calculate changes the copy.
        const auto figures = isFighting ? MakeRef<CombatProfile>(*fighter->CombatProfile) : MakeRef<CombatProfile>();
        figures->Calculate(&hero, ECombatProfileCalc::SaveAll);
        // One empty stage is added so that callers find at least one.
        if (figures->GetStages().empty()) // without armour or weapon he has none
            figures->GetStages().push_back(MakeRef<CombatProfile>());
        return figures;
    }
}
