#pragma once

#include <string_view>

#include "base/Ref.h"
#include "client/dev/console/Rows.h"

namespace Trelvane::Common
{
    enum class EFraction : int;
    enum class EPersonTarget : int;

    struct MobType;
    struct OtherPlayerContainer;
}

namespace Trelvane::Client
{
    struct EnemyProfile;
}

// Fighters who appear beside the hero.
namespace Trelvane::Client::Console
{
    // Free to move. None where no terra lies under the hero.
    EnemyProfile* AddMob(const MobType& enemy);
    EnemyProfile* AddMob(const std::vector<Ref<const MobType>>& enemies); // any of them
    void AddTestEnemy();                                                  // stands still; nobody gets hurt any more
    void OnAddEnemyButtonClick();                                         // one of those who live on this terra

    // Two buttons for each kind: against the player and for him.
    Rows AddMobs(std::string_view prefix); // of the names
    Rows AddMobs(EPersonTarget group);
    Rows AddAllyButtons(int form);

    // The abilities of weapons and armour: each on a mob of its own, or tried by the hero.
    Rows CreateMobSAbilkoy();
    Rows AddAbilites(std::string_view prefix);

    // ---- copies of heroes, kept on this device ----

    inline constexpr const char* SaveHeroPath = "HeroPref"; // and a number from 1 on

    void SaveHero();
    int CountHeroes(); // the first free number
    void DeleteHeroes();
    Rows SavedHeroes();
    void SpawnHero(const OtherPlayerContainer& profile, EFraction eFraction);
}
