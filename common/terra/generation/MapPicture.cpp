/*
 * Draws a location map as a text grid with a legend of owners. DrawMap walks the cells row by row,
 * takes a two-character sign from Sign and an owner's letter from Letter, and collects the owners
 * on the way. The legend reuses that list, so it must come after the grid, and an owner who holds
 * no cell does not appear in it.
 */
#include "common/terra/generation/MapPicture.h"

#include <algorithm>
#include <vector>

#include <fmt/format.h>

#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Common
{
    namespace
    {
        const char* Sign(const TerrainDataDescription& terra)
        {
            // Tested before the special type, so a tunnel is drawn as a tunnel whatever role it
            // has.
            if (terra.T == ETerraType::Tunnel)
                return "==";
            switch (terra.GetSpecialTerraType())
            {
            case ESpecialTerra::Start: return "St";
            case ESpecialTerra::Covcheg: return "Co";
            case ESpecialTerra::Castle: return "Ca";
            case ESpecialTerra::Shop: return "Sh";
            case ESpecialTerra::Microscope: return "Mi";
            case ESpecialTerra::Smiths: return "Sm";
            case ESpecialTerra::Pit: return "Pi";
            case ESpecialTerra::Bunker: return "Bu";
            default: return "..";
            }
        }

        // Owners get letters in the order in which they appear.
        char Letter(std::vector<std::string>& owners, const std::string& owner)
        {
            auto at = std::ranges::find(owners, owner);
            // The insertion may move the vector's storage, so the iterator is taken anew from its
            // result.
            if (at == owners.end())
                at = owners.insert(owners.end(), owner);
            // Letters repeat after z: the 27th owner is drawn as a again.
            return static_cast<char>('a' + (at - owners.begin()) % 26);
        }
    }

    std::string DrawMap(const BaseTerra& map)
    {
        std::vector<std::string> owners;
        std::string text = fmt::format("{0} {1}x{2}, {3}\n    ", NameOf(map.Location), map.Map.Width, map.Map.Height,
                                       NameOf(map.State));
        // Headings, row labels and cells are all four characters wide, which keeps the columns
        // aligned; a castle of the first owner gives "Caa ".
        for (int x = 0; x < map.Map.Width; ++x)
            text += fmt::format("{0:<4}", x);
        for (int y = 0; y < map.Map.Height; ++y)
        {
            text += fmt::format("\n{0:<4}", y);
            for (int x = 0; x < map.Map.Width; ++x)
            {
                const auto terra = map.Map.GetTerraOrNull(x, y);
                // A cell without an owner stays blank and uses up no letter.
                const char owner = !terra || terra->Owner.empty() ? ' ' : Letter(owners, terra->Owner);
                text += fmt::format("{0}{1} ", terra ? Sign(*terra) : "  ", owner);
            }
        }
        text += "\n.. land, == tunnel, empty: cliff; St start, Ca castle, Co ark, Sh shop, Mi microscope, Sm smiths, "
                "Pi pit, Bu bunker\n";
        for (const auto& owner : owners)
        {
            const auto boss = map.GetBoss(owner);
            const auto buildings = std::ranges::count_if(map.Buildings.Buildings, [&](const auto& building)
                                                         { return building->IsOwnedBy(owner); });
            // Every owner is already in the list, so Letter only looks it up here and does not
            // insert into the vector that this loop walks.
            text += fmt::format("{0}: {1}, {2} buildings\n", Letter(owners, owner),
                                boss ? boss->ToString() : "player " + owner, buildings);
        }
        return text;
    }
}
