/*
 * Keeps what the view of a hero remembers between calls: the hero, whether he is the player's own,
 * whether the rows are unfolded and which value has its breakdown open. Show sets the first two
 * together, and the rest follows from taps.
 */
#pragma once

#include <array>

#include "client/heroes/overview/OverviewAbilityRow.h"
#include "client/heroes/overview/OverviewStatRow.h"
#include "client/ui/widgets/MedalsController.h"
#include "common/equipment/combat/EParamType.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A hero's combat values. A tap on one shows where it comes from.
    struct OverviewController : Component
    {
        static inline Link<OverviewController> I;

        Required<Text> HeroNameText, HeroLevel;
        Required<Image> HeroIconImage, HeroRace;
        Required<OverviewStatRow> SwordRow, GunRow, StaffRow, ArmorRow, EnduranceRow, ForesightRow;
        Required<OverviewStatRow> FullInfoRow; // the breakdown
        Required<OverviewAbilityRow> AbilityRow;
        Required<MedalsController> Medals;

        FIELDS_AFTER(Component, HeroNameText, HeroLevel, HeroIconImage, HeroRace, SwordRow, GunRow, StaffRow, ArmorRow,
                     EnduranceRow, ForesightRow, FullInfoRow, AbilityRow, Medals)
        OPERATIONS(&OverviewController::OnShowStatClick)

        bool IsStatsOpen = false;
        // It has to be None whenever FullInfoRow is hidden, or the next tap on that value would
        // only close what is already closed.
        EParamType LastFull = EParamType::None; // whose breakdown is shown

        void Show(const Ref<Character>& hero);
        void OpenStats(bool open);
        void OnShowStatClick() { OpenStats(!IsStatsOpen); }
        void ShowFullInfo(OverviewStatRow& row, EParamType stat, int hand);

        void OnWake() override;
        void OnEnable() override;

    private:
        // The rows that fold together and report taps. A new group of values has to be added here
        // as well as to the fields.
        std::array<OverviewStatRow*, 6> Rows() const
        {
            return {SwordRow, GunRow, StaffRow, ArmorRow, EnduranceRow, ForesightRow};
        }
        void UpdateOwn();
        void HideFullInfo();

        Ref<Character> character_;
        // True from the start, so that the first OnEnable shows the player's own hero without
        // being asked.
        bool isOwn_ = true;
    };
}
