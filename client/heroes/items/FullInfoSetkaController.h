#pragma once

#include <string>
#include <vector>

#include "client/core/Statics.h"
#include "client/heroes/items/Text2Controller.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/goods/AnyItem.h"
#include "platform/interface/Button.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // All about a reward or an offer. The numbers of a piece of equipment cost a look through the magnifier.
    struct FullInfoSetkaController : Component
    {
        static constexpr int LupaCost = 20; // gold

        bool IsLuped = false; // the details are shown
        Required<Button> InfoLupa;
        Required<Text> InfoLupaCost;
        Required<Rectangle> Setka; // the scanning grid
        float Step = 4;
        float Speed = 0.3f;
        AnyItem Item;
        Required<Text> InfoText;
        Required<Object> InfoStatsRoot;
        Required<Text2Controller> LinePrefab;
        bool IsMoveSetka = false;

        FIELDS_AFTER(Component, InfoLupa, InfoLupaCost, Setka, Step, Speed, InfoText, InfoStatsRoot, LinePrefab)

        void ShowInfo(const AnyItem& prize, bool show);
        void StartMoveSetka();
        void AddFeatures(const BaseEquipment& piece);
        void AddLine(const std::string& title, const std::vector<std::string>& names);

        void OnWake() override;
        void OnEnable() override { Count(1); }
        void OnDisable() override { Count(-1); }

    private:
        static void Count(int change); // the panels that are shown hum together
        Text2Controller& NewLine();

        static inline int infoCount_ = 0;
        static inline const Statics resets_{Statics::EScope::Run, infoCount_};
    };
}
