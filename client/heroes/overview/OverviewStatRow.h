#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/ui/widgets/TextButtonController.h"
#include "common/equipment/combat/CombatCommon.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/EParamType.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A folding group of six combat values, each with what the equipment has made of it.
    struct OverviewStatRow : Component
    {
        using Getter = float (CombatCommon::*)() const;

        Required<Text> Header, Header1; // name and value of the group
        Required<Transform> Arrow;
        Required<Object> Data;
        Required<Image> BackOpened; // spreads behind the header while the group is open
        std::vector<Required<TwoTextButtonController>> Stats;

        FIELDS_AFTER(Component, Header, Header1, Arrow, Data, BackOpened, Stats)
        OPERATIONS(&OverviewStatRow::OnClick)

        Event<OverviewStatRow&, EParamType, int> OnRowClick; // the value, and its hand

        // The profile has all its stages.
        void ShowSword(CombatProfile& profile);
        void ShowGun(CombatProfile& profile); // these two hide the row for a hero without such a weapon
        void ShowStuff(CombatProfile& profile);
        void ShowArmor(CombatProfile& profile);
        void ShowEndurance(CombatProfile& profile, const std::string& endurance);
        void ShowForesight(CombatProfile& profile, const std::string& foresight);

        void ShowLine(int index, const std::string& name, const std::string& value);
        void Show(bool open);
        void OnClick() { Show(!Data->IsActiveSelf()); }

        static std::string GetPatamText(EParamType stat, float value, float base, int digits);
        static std::string GetChangeTextFull(EParamType stat, float value, float base);
        static std::string GetChangeText(float change); // in percent, with colour; empty without a change

    private:
        struct Line
        {
            EParamType Stat;
            int Digits = 0;
            int Hand = 0;
        };

        void ShowHeader(EParamType stat, const std::string& value);
        void ShowAuto(CombatProfile& profile, const std::array<Line, 6>& lines);
        void ShowCustom(int index, EParamType stat, const CombatCommon& now, const CombatCommon& base, Getter get);
        void ShowChance(int index, const Atribute& stake);
        void ShowString(int index, EParamType stat, const std::string& value, int hand);
    };
}
