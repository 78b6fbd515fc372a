/*
 * Declares the player's panel on the HUD: a peace group and a war group, a place that holds either
 * the resources or the armour, and a fan of characteristics that turns open and shut. The parts
 * laid out in the scene are fields listed in FIELDS_AFTER; the public flags and the private
 * members below are run-time state and stay out of that list. OnGroupClick, OnClickShowCapsules
 * and UpdateAbilityPanel are also named in OPERATIONS, so renaming one means changing it there as
 * well.
 */
#pragma once

#include "client/ui/hud/MapPanel.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // Forward declarations are enough for the Required and Link fields below. Code that reaches
    // into one of these controllers has to include its own header.
    struct ArmorHealthController;
    struct CapsulesInformerController;
    struct CharacteristicsBar;
    struct EnergyProgressElement;
    struct MicroMapController;
    struct TargetMedalController;
    struct TimersController;

    // The player's state at a glance: land and people in peace, the hero's armour in war.
    struct PlayerBarController : MapPanel
    {
        Required<Object> WarGroup, PeaceGroup, Resources, Full, Peace, BattleProgress, BattleAbilities, InfosRoot,
            Running; // bonuses
        Required<ArmorHealthController> Armor;
        Required<Image> Portrait, ShowResourcesArrow, LevelImage, CitizensProgressFonImage;
        Required<Button> SwitchToArmorButton, SwitchToResourcesButton, ShowFullButton, ShowTimersButton, LevelupButton,
            ArmorButton, MapButton, ReverseTimerButton, AllySpawnButton, LifeButton;
        Required<Text> HeroName, LifeCountText, VitalityText, MaxAllyCount, CitizensProgressText;
        Required<Image> ProgressImage, AllCitizensProgressImage, CitizensProgressImage, LoyalistProgressImage,
            OfficersProgressImage;
        Required<TargetMedalController> TargetMedal;
        Required<TimersController> Timers;
        Required<CapsulesInformerController> Capsules;
        // This and ResourceCostText are Links among Required neighbours, so test them before use.
        Link<MicroMapController> MicroMap;
        Link<Text> ResourceCostText;                  // of drones and allies, where they are sold at the small map
        Required<Rectangle> GroupsRoot;               // the fan of characteristics
        Required<Rectangle> Ship, Bosses;             // no higher than what is there
        std::vector<Link<Rectangle>> Characteristics; // stay upright while it turns
        std::vector<Link<CharacteristicsBar>> CharacteristicsBars;
        std::vector<Link<EnergyProgressElement>> Abilitys; // the segments of the vitality gauge
        int AbilityCount = 0;
        float AbilityWidth = 72, AbilityPositionWidth = 58;

        // A new scene field has to be added here as well as declared above.
        FIELDS_AFTER(Component, Portrait, HeroName, WarGroup, PeaceGroup, Resources, Full, Peace, BattleProgress,
                     BattleAbilities, InfosRoot, Armor, ShowResourcesArrow, LevelImage, CitizensProgressFonImage,
                     SwitchToArmorButton, SwitchToResourcesButton, ShowFullButton, ShowTimersButton, LevelupButton,
                     ArmorButton, MapButton, ReverseTimerButton, AllySpawnButton, LifeButton, LifeCountText,
                     VitalityText, MaxAllyCount, CitizensProgressText, ProgressImage, AllCitizensProgressImage,
                     CitizensProgressImage, LoyalistProgressImage, OfficersProgressImage, TargetMedal, Timers, MicroMap,
                     ResourceCostText, GroupsRoot, Characteristics, CharacteristicsBars, Abilitys, AbilityCount,
                     AbilityWidth, AbilityPositionWidth, Capsules, Running, Ship, Bosses)
        OPERATIONS(&PlayerBarController::OnGroupClick, &PlayerBarController::OnClickShowCapsules,
                   &PlayerBarController::UpdateAbilityPanel)

        bool IsShowWarGroup = false;
        // Neither this flag nor IsShowWarGroup is in FIELDS_AFTER, so both start out false.
        bool IsShowFull = false;

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

        void ShowGroup(bool war);
        void ShowWarGroup();
        void ShowPeaceGroup();
        void ShowResources(bool show); // or the armour in their place
        void ShowFull();
        // Because of the two overloads, a bare &PlayerBarController::ShowFull is ambiguous where a
        // template has to deduce its type; wrap the call in a lambda there.
        void ShowFull(bool show);
        void FoldPanels(); // what he has opened below it
        void Show();       // the lives
        void UpdateCounters();
        void SetMedalActive();
        void OnGroupClick();
        void OnClickShowCapsules();
        void UpdateAbilityPanel();
        // Static because it works on the button it is given: TargetGroupController passes its own
        // LevelUp button, so both panels follow one rule.
        static void ShowLevelupButton(Button& button);

    private:
        void BindButtons();
        void ShowHero();
        void FoldLists();
        void ShowOnly(Component& list);
        void MakeRoom();
        void CloseFan();
        void ShowOpenAnimation();
        void ShowCloseAnimation();
        // The callable is taken by value and can be kept after the caller returns, so anything it
        // captures by reference must live as long as the turn.
        void TurnFan(float angle, float delay, std::function<void()> then);

        std::vector<Vector2> characteristicsDefaultPos_;
        FrameSkiper second_{1};
        bool isOpened_ = false;
    };
}
