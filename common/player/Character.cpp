/*
 * Defines the members of Character, each with a body made up of one NOT_BUILT macro. The const
 * members answer questions about level, experience, rating, classes and abilities; the others are
 * declared as able to change the character.
 */
#include "common/player/Character.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    // A constructor with its own body, so creating a Character runs the macro too.
    Character::Character()
    {
        NOT_BUILT;
    }

    std::vector<Ref<Task>> Character::GetActiveTasks() const
    {
        NOT_BUILT_VALUE;
    }

    int Character::GetBaseCP() const
    {
        NOT_BUILT_VALUE;
    }

    int Character::GetCurrentLevel() const
    {
        NOT_BUILT_VALUE;
    }

    int Character::GetDao() const
    {
        NOT_BUILT_VALUE;
    }

    float Character::WinRateCP() const
    {
        NOT_BUILT_VALUE;
    }

    bool Character::OnKill()
    {
        NOT_BUILT_VALUE;
    }

    int Character::NextLevelExperience() const
    {
        NOT_BUILT_VALUE;
    }

    int Character::AddExperience(int exp)
    {
        NOT_BUILT_VALUE;
    }

    int Character::GetTotalExperience() const
    {
        NOT_BUILT_VALUE;
    }

    void Character::AddLeague()
    {
        NOT_BUILT;
    }

    void Character::SetLeague(int league)
    {
        NOT_BUILT;
    }

    int Character::GetClassPoints() const
    {
        NOT_BUILT_VALUE;
    }

    EActiveStatus Character::GetClassStatus(EHeroClass classType) const
    {
        NOT_BUILT_VALUE;
    }

    // The characteristic is taken by const reference, so the caller's object is not changed
    // through it.
    int Character::GetActiveClassCount(const Characteristic& characteristic) const
    {
        NOT_BUILT_VALUE;
    }

    void Character::AddCharacteristic(const PlayerClass& playerGameClass)
    {
        NOT_BUILT;
    }

    int Character::GetAbilityPoints() const
    {
        NOT_BUILT_VALUE;
    }

    bool Character::AddAbility(int position, EAbility ablility)
    {
        NOT_BUILT_VALUE;
    }

    void Character::CalculateCombatProfile()
    {
        NOT_BUILT;
    }

    // An overload with an explicit ECombatProfileCalc; the one above takes no argument, and
    // neither calls the other here.
    void Character::CalculateCombatProfile(ECombatProfileCalc calc)
    {
        NOT_BUILT;
    }

    void Character::Update()
    {
        NOT_BUILT;
    }
}
