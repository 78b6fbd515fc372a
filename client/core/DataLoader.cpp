/*
 * Builds the paths of the armour pictures and loads them with LoadData, so a missing picture comes
 * back as null with a line in the log.
 */
#include "client/core/DataLoader.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/BaseArmor.h"

namespace Trelvane::Client
{
    RECORDS(DataLoader)

    Ref<Platform::Sprite> DataLoader::LoadRaceArmor(Common::EArmorType type, int state, Common::EHeroRace race)
    {
        // The state is the file's name: state 2 gives the base path, the race, the type and then
        // 2.
        return LoadData<Platform::Sprite>(
            fmt::format("{0}{1}/{2}/{3}", BaseArmorPath, NameOf(race), NameOf(type), state));
    }

    Ref<Platform::Sprite> DataLoader::LoadRaceArmor(const Common::BaseArmor& armor, int state)
    {
        // A prisoner's armour has one picture, whatever its race, type and state.
        return armor.IsPrisoner() ? LoadPrisonerArmor() : LoadRaceArmor(armor.ArmorType, state, armor.Race);
    }

    Ref<Platform::Sprite> DataLoader::LoadPrisonerArmor()
    {
        return LoadData<Platform::Sprite>(std::string(BaseArmorPath) + "PrisonerArmor");
    }
}
