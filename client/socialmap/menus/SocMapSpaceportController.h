/*
 * Declares one panel component that serves three uses, with its scene fields grouped by use. Show
 * sets the panel up for a building and UpdateData refreshes it; both store the biom that a later
 * click on LevelUp acts on. The private helpers work out progress, fill the menus and decide
 * whether the player may act. Because the uses share one object, each has to hide what another may
 * have left visible.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    // The fixed underlying type lets the enum be declared here and passed by value without its
    // enumerators.
    enum class ESocialMapsBuildingCommand : int;
    struct AnyItem;
    struct SocialExchange;
    struct SocialMapBuilding;
    struct SocialMapBuildingBiom;
}

namespace Trelvane::Client
{
    struct MenuExchangeController;
    struct MenuResourceController;
    struct MenuTaskController;
    struct ProgressForStrenghtController;
    struct RewardController;
    struct SocialMapInfoPlayerController;
    struct StarsController;

    // The panel of what is in focus: a spaceport or tower to be raised, a mine or lair to be cleared or left alone, or
    // a monster to be struck. The last two are in SocMapEncounters.cpp.
    struct SocMapSpaceportController : Component
    {
        using Biom = Ref<SocialMapBuildingBiom>;
        using Thing = Ref<SocialMapBuilding>;
        using ECommand = ESocialMapsBuildingCommand;

        // ---- buildings ----

        Required<Image> Target;
        Required<Text> TextTarget;
        Required<Object> ProgressTarget;
        // Stars and Progress are tested before use, so the panel works without either.
        Link<StarsController> Stars;
        Link<ProgressForStrenghtController> Progress;
        // Written on each frame by OnFrame; empty while no test is running.
        Required<Text> Time;
        // One button for building and repair. Its handler is bound again on each update of a
        // spaceport or tower, and its enabled state depends on the item or gold held, the count
        // and where the player's persons are.
        Required<Button> LevelUp;
        // CountResource holds the price in gold for a spaceport and is empty for a tower, where
        // the picture alone tells what is needed.
        Required<Text> TextButton, CountResource;
        Required<Image> ImageResource;
        Required<Text> Message; // why a tower doesn't rise
        // The first two are for a spaceport and show as many slots as it has levels. MenuOffer is
        // for a tower and takes its three slots from the biom's gold lists.
        Required<MenuExchangeController> MenuExchangeGold, MenuExchangeCrystal, MenuOffer;
        Link<MenuTaskController> MenuTask;
        Required<Button> InfoButton;
        Link<SocialMapInfoPlayerController> InfoPanel;

        // ---- mines and lairs ----

        Required<Button> ButtonClear, ButtonIgnore, AddReward;
        Required<Text> TextButtonClear, TextButtonIgnore;
        Required<RewardController> RewardClean, RewardIgnore;
        // Hidden both when a building is shown and when the panel is disabled.
        Required<Object> Rewaed; // the chests
        Required<MenuResourceController> MenuInventar;

        // ---- monsters ----

        Required<Button> ToMessage;
        Required<Object> ButtonRoot;
        Required<Button> PlayerDemage, TowerDemage, SpaceportDemage, DemageTitan;
        Required<Image> ImageMob;
        Required<Text> CountMob;

        // Names every scene field above; the running state below is not part of the list.
        FIELDS_AFTER(Component, Target, TextTarget, ProgressTarget, Stars, Progress, Time, LevelUp, TextButton,
                     CountResource, ImageResource, Message, MenuExchangeGold, MenuExchangeCrystal, MenuOffer, MenuTask,
                     InfoButton, InfoPanel, ButtonClear, ButtonIgnore, AddReward, TextButtonClear, TextButtonIgnore,
                     RewardClean, RewardIgnore, Rewaed, MenuInventar, ToMessage, ButtonRoot, PlayerDemage, TowerDemage,
                     SpaceportDemage, DemageTitan, ImageMob, CountMob)

        Biom biomData;
        Thing building;     // whose test is timed
        Thing mineLairData; // the mine, lair or monster
        bool IsClean = false;

        void Show(const Biom& biom, int c, int head);
        // Can be called alone to refresh an open panel. It does not reset what Show resets, such
        // as the chests, the bar's colour or the visibility of LevelUp.
        void UpdateData(const Biom& biom, int count, int head);
        void MenuShow(const SocialMapBuildingBiom& biom, int count, int head);
        void ButtonView(const std::string& text, const std::string& count, const Ref<Sprite>& img, EBiom biom);
        void LevelUpSpaceport(ECommand command);

        void ShowForMineOrLair(const Thing& mineOrLair);
        void CleanOrIgnoreMineOrLair(ECommand c);
        void AddRewardCleanOrIgnoreMineOrLair(bool v);
        void AddRewardForCleanOrIgnore();
        void ShowForMonster(const Thing& monster, const std::array<int, 4>& count, int countL, int levelBuilding,
                            int levelSpaceport, bool IsCapsule, bool IsTower, bool IsSubLider, bool IsTitan);
        void SthrengthDownMonster(ECommand command, int level, bool IsCapsule);
        void SendToMessage();

        void OnFrame() override;
        void OnDisable() override;

    private:
        // Have and Need are for the text and Fill for the bar. The default, 0/0 and empty, stands
        // for a level outside 0 to 3.
        struct Progression
        {
            int Have = 0, Need = 0;
            float Fill = 0;
        };

        // Says only whether count permits an action; price, strength and place are checked by the
        // callers.
        bool CanAct(int count) const;
        Progression OfTower(const SocialMapBuildingBiom& biom);
        Progression OfSpaceport(const SocialMapBuildingBiom& biom, int count);
        void ShowPortMenus(const SocialMapBuildingBiom& biom, int count);
        void ShowTowerMenus(const SocialMapBuildingBiom& biom, int count, int head);
        // Looks at what the player owns, not at the tower's state.
        bool HoldsRepair(const AnyItem& item) const;
        void HideBuildingParts();
        void ClosePicker(); // of what is added to a reward
        void ShowInfo(ESocMapBuilding kind);
        void Send(const Thing& thing, ECommand command);

        std::string toldOf_; // the monster about which the neighbours are being warned
    };
}
