#include "common/operations/OperationPartyResultsInfo.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/operations/OperationEncounter.h"
#include "common/player/goods/AnyItem.h"
#include "common/terra/EMob.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(OperationPartyResultsInfo, Count<EMob>)

    void OperationPartyResultsInfo::AddResults(const OperationEncounter& en, int dmg)
    {
        Dmg += dmg;
        EnCpLast = en.Force;
        EnCpMax = en.MaxForce;
    }

    void OperationPartyResultsInfo::AddResults(const std::vector<AnyItem>& items)
    {
        for (const auto& item : items)
            AddResults(item);
    }

    void OperationPartyResultsInfo::AddResults(const AnyItem& item)
    {
        const auto same = std::ranges::find_if(Items, [&](const auto& held) { return held.IsEqual(item); });
        if (same == Items.end())
            Items.push_back(item.GetCopy());
        else
            same->Count += item.Count;
    }

    void OperationPartyResultsInfo::AddResults(EMob mob, int xp)
    {
        CollectionsExtensions::GetAdd(
            XP, [mob](const auto& held) { return held.Id == mob; }, [mob] { return Count<EMob>{mob, 0}; })
            .N += xp;
    }

    std::string OperationPartyResultsInfo::ToString() const
    {
        const auto join = [](const auto& list)
        {
            std::string text;
            for (const auto& item : list)
                text += (text.empty() ? "" : ", ") + item.ToString();
            return text;
        };
        return fmt::format("Dmg={0}, EnCp={1}/{2}, XP={3}, Items={4}", Dmg, EnCpLast, EnCpMax, join(XP), join(Items));
    }
}
