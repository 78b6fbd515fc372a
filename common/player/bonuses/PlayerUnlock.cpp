/*
 * Keeps what a player has unlocked and turns his unspent days into progress for allies, drones and
 * buildings. Init has to run before days are spent: it fills empty sets and brings NextNeed, the
 * divisor in GetAddingProgress, up to at least FirstNeed. GetNextPrizes then offers up to one
 * candidate from each set, and AddDaysToProgress spends Days on the entry that an AnyItem names.
 * The pointers handed out lead into the record's own sets, so they must not be kept across a
 * change of those sets.
 */
#include "common/player/bonuses/PlayerUnlock.h"

#include <algorithm>

#include "base/Records.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(PlayerUnlock)

    namespace
    {
        // An entry at form 0 or 1 can still be drawn as a prize; at form 2 it is out of the draw.
        constexpr int MostForms = 2;

        template <class List, class T>
        bool Contains(const List& list, T value)
        {
            return std::ranges::find(list, value) != list.end();
        }

        // The first member of a set as long as it is untouched, then any that can still grow.
        template <class T>
        IPlayerProgress* GetNextPrize(PlayerProgresses<T>& set, T first)
        {
            // Only Form decides here: a first entry at form 0 with progress 0.9 is still returned
            // alone. Once it has left form 0 it joins the draw with the others.
            auto* begun = set.Get(first);
            if (begun && begun->Form == 0)
                return begun;
            std::vector<IPlayerProgress*> growing;
            for (auto& progress : set.Progress)
                if (progress.Form < MostForms)
                    growing.push_back(&progress);
            return MathExtensions::RandomOrDeafultS(growing);
        }
    }

    void PlayerUnlock::Init()
    {
        NextNeed = std::max(NextNeed, FirstNeed);
        if (TreeNodes.empty())
            InitTree();
        // A set is filled only when it is empty, so one that holds a single entry is not topped
        // up.
        if (Builds.Progress.empty())
            InitBuilds();
        if (Allies.Progress.empty())
            InitAllies();
        if (Drons.Progress.empty())
            InitDrons();
    }

    void PlayerUnlock::InitTree()
    {
        TreeNodes = {EBonus::STeplica,      EBonus::SBochka,        EBonus::SSpherite,  EBonus::SHowitzer,
                     EBonus::TCaptureTerra, EBonus::TAdd2Loyalists, EBonus::TAdd4Builds};
    }

    void PlayerUnlock::InitBuilds()
    {
        Builds = {};
        for (const auto id : {EBuilding::DTurret, EBuilding::DTurretB, EBuilding::EcoAmplifier})
            Builds.Add(id);
    }

    void PlayerUnlock::InitAllies()
    {
        Allies = {};
        for (const auto id : {EMob::AllyDroidX1, EMob::AllyDroidX2})
            Allies.Add(id);
    }

    void PlayerUnlock::InitDrons()
    {
        Drons = {};
        for (const auto id : {ECurrency::DronYellow, ECurrency::DronRed, ECurrency::DronBlue})
            Drons.Add(id);
    }

    void PlayerUnlock::AddSkin(EBuilding skin)
    {
        if (Contains(Skins, skin))
            return CLog::Error(fmt::format("EVictoryPrizeType.Building: {0} exist in {1}", NameOf(skin),
                                           StringExtensions::ToStringJoin(Skins, ", ")));
        Skins.push_back(skin);
    }

    void PlayerUnlock::AddHero(EMob h)
    {
        if (Contains(Heroes, h))
            return CLog::Error("Try add existing hero: " + NameOf(h));
        Heroes.push_back(h);
    }

    IPlayerProgress* PlayerUnlock::GetProgress(const AnyItem& progress)
    {
        switch (progress.Type)
        {
        case EVictoryPrizeType::Currency: return Drons.Get(progress.GetCurrency());
        case EVictoryPrizeType::Building: return Builds.Get(progress.GetBuilding());
        case EVictoryPrizeType::Mob: return Allies.Get(progress.GetMob());
        default: CLog::Error("GetProgress: not found " + progress.ToString()); return nullptr;
        }
    }

    IPlayerProgress* PlayerUnlock::GetProgress(const IPlayerProgress* progress)
    {
        // The pointer may belong to another copy of the record: it serves only to name the thing,
        // which is then looked up in this one.
        if (progress)
            return GetProgress(progress->ToAnyItem());
        CLog::Error("GetProgress: not found ");
        return nullptr;
    }

    float PlayerUnlock::GetAddingProgress(const IPlayerProgress& p) const
    {
        // The share is cut to what the step still lacks: 8 days of 10 are worth 0.8, but at
        // progress 0.5 only 0.5 is added.
        return std::min(static_cast<float>(Days) / static_cast<float>(NextNeed), 1 - p.Progress);
    }

    // With Days 8, NextNeed 10 and progress 0.5, the step completes for 5 days: 3 remain, Form
    // rises by one, progress restarts at 0 and NextNeed becomes 15. With Days 3 all are spent,
    // progress reaches 0.8 and the answer is nullptr.
    IPlayerProgress* PlayerUnlock::AddDaysToProgress(const AnyItem& progress)
    {
        auto* p = GetProgress(progress);
        if (!p)
            return nullptr;
        const float add = GetAddingProgress(*p);
        const bool isCompleted = add >= 1 - p->Progress;
        p->Progress += add;
        // An unfinished step takes Days whole, as truncating the product of floats could leave a
        // day behind. The second test keeps Days from falling below zero.
        const bool takesAll = !isCompleted || add * static_cast<float>(NextNeed) >= static_cast<float>(Days);
        Days -= takesAll ? Days : ToIntTruncated(add * static_cast<float>(NextNeed));
        if (!isCompleted)
            return nullptr;
        ++p->Form;
        p->Progress = 0;
        // One price serves all three sets, so a step completed in one makes the next dearer in the
        // others too.
        NextNeed = ToIntUp(static_cast<float>(NextNeed) * 1.5f);
        return p;
    }

    std::vector<IPlayerProgress*> PlayerUnlock::GetNextPrizes()
    {
        std::vector<IPlayerProgress*> prizes{GetNextPrize(Builds, EBuilding::DTurret),
                                             GetNextPrize(Allies, EMob::AllyDroidX1),
                                             GetNextPrize(Drons, ECurrency::DronRed)};
        std::erase(prizes, nullptr);
        return prizes;
    }
}
