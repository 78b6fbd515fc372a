/*
 * Keeps the public data and strength of a brigade. CountCP works the strength out afresh from
 * players, titans and flags, while AddTitan only adds to the last sum.
 */
#include "common/social/SocialMapBrigada.h"

#include "base/Records.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapBrigada)

    const std::vector<ESocialMapIco>& SocialMapBrigada::Icos()
    {
        static const auto icos = []
        {
            auto all = ValuesOf<ESocialMapIco>();
            std::erase(all, ESocialMapIco::None);
            return all;
        }();
        return icos;
    }

    void SocialMapBrigada::SetData(const SocialMapBrigada& data)
    {
        Ico = data.Ico;
        Name = data.Name;
        Loot = data.Loot;
    }

    const std::string& SocialMapBrigada::GetNameOrLiderName() const
    {
        // A name of nothing but blanks counts as empty.
        return Name.find_first_not_of(" \t\r\n") == std::string::npos ? LiderName : Name;
    }

    void SocialMapBrigada::CountCP(const SocialMapPlayers& pp, int flags)
    {
        int sum = TitansCP;
        for (const auto& player : pp.Players)
            sum += player->Cp;
        // Flags are percent: titans of 100, players of 300 and 200 and 10 flags give 600 * 1.1 =
        // 660.
        CP = MathExtensions::Round(static_cast<float>(sum) * (1 + static_cast<float>(flags) / 100));
        Flags = flags;
        Bases = static_cast<int>(pp.Players.size());
    }

    void SocialMapBrigada::AddTitan(int cp)
    {
        ++Titans;
        TitansCP += cp;
        // The percentage for flags reaches this titan only at the next CountCP.
        CP += cp;
    }
}
