#pragma once

#include <vector>

#include "common/player/bonuses/BonusList.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/progress/PlayerProgress.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/EBuilding.h"

namespace Trelvane::Common
{
    // What is unlocked for a player, and his progress toward more, which the days he plays pay for.
    struct PlayerUnlock : BonusList
    {
        static constexpr int First = -1;
        static constexpr int FirstNeed = 10;

        int NextPrise = 0;        // stored, but read by no rule
        int NextNeed = FirstNeed; // days that one step of progress costs
        int Days = 0;             // not yet spent
        std::vector<EBonus> TreeNodes;
        std::vector<EMob> Heroes;
        std::vector<EMob> HeroSkins;
        std::vector<EBuilding> Skins;
        PlayerProgresses<EMob> Allies;
        PlayerProgresses<ECurrency> Drons;
        PlayerProgresses<EBuilding> Builds;

        FIELDS_AFTER(BonusList, NextPrise, NextNeed, Days, TreeNodes, Heroes, HeroSkins, Skins, Allies, Drons, Builds)

        // Fills in what a new or old record lacks.
        void Init();
        void InitTree();
        void InitBuilds();
        void InitAllies();
        void InitDrons();

        void AddSkin(EBuilding skin);
        void AddHero(EMob h);

        // The progress of an ally, a drone or a building; nullptr, and an error line, for anything else.
        IPlayerProgress* GetProgress(const AnyItem& progress);
        IPlayerProgress* GetProgress(const IPlayerProgress* progress); // the one of the same thing

        float GetAddingProgress(const IPlayerProgress& p) const;

        // Spends days; answers the progress when a step was completed.
        IPlayerProgress* AddDaysToProgress(const AnyItem& progress);

        // What the next prize can be taken from: one of each kind at most.
        std::vector<IPlayerProgress*> GetNextPrizes();
    };
}
