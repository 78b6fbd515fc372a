#pragma once

#include <vector>

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;

    struct Building;
    struct ResearchLine;
}

namespace Trelvane::Client
{
    // A building that one tap begins to place, and how many of it the player can afford.
    struct BuildQuickButtonController : Component
    {
        Required<Platform::Button> Button;
        Required<Platform::Image> Image;
        Required<Text> Count;
        EBuilding Building{};

        FIELDS_AFTER(Component, Button, Image, Count)

        void Show(EBuilding building, int count, int form, bool overdron); // overdron: other colours would pay for it
        void Show(const Ref<Common::Building>& building);                  // one that was taken down to be moved
        static void Build(const Ref<Common::Building>& building);

    private:
        void Offer();
    };

    // The forms of one kind.
    struct BuildQuickLineController : Component
    {
        std::vector<Link<BuildQuickButtonController>> Buttons;
        Ref<Common::ResearchLine> ResearchLine;

        FIELDS_AFTER(Component, Buttons)

        void Show(const Ref<Common::ResearchLine>& line);
    };

    // All that the player can place right now. Its template is "UI/Base/BuildQuick".
    struct BuildQuickController : Component
    {
        struct BuildCount
        {
            EBuilding Id;
            int Count;
        };

        Required<Object> Root;
        Required<ScrollView> Strip;
        Required<BuildQuickLineController> BuildButtonsPrefab;
        Required<BuildQuickButtonController> BuildButtonPrefab;
        PoolInstancer<Ref<ResearchLine>, BuildQuickLineController> BuildingLines;
        PoolInstancer<BuildCount, BuildQuickButtonController> Buildings;
        PoolInstancer<Ref<Building>, BuildQuickButtonController> SavedBuildings;

        FIELDS_AFTER(Component, Root, Strip, BuildButtonsPrefab, BuildButtonPrefab)

        void Show();
        void ScrollTo(const BuildQuickButtonController& offer); // at a pace that the eye can follow

        void OnEnable() override;
    };
}
