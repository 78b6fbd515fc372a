/*
 * Declares the collections window together with its cell and its level tab. The window fills its
 * cells and tabs by their order in the two lists, and the cells report taps back through an
 * Action. The cell is also used by the melt panel, so a change to it shows in both places.
 */
#pragma once

#include <functional>

#include "common/player/goods/PlayerCollections.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A forward declaration is enough here, as the header only takes a pointer; the source file
    // needs the full type for its casts.
    struct PetrolTimer;

    // A collection, or an unlock bonus, with how many there are.
    struct CollectionItemController : Component
    {
        using Action = std::function<void(CollectionItemController&)>;

        // Keeps its former value when the cell is filled by sprite.
        ECollection Id{};
        Required<Text> CountText, Title;
        // Platform:: is needed because the field has the same name as its type and would hide it
        // within the struct.
        Required<Platform::Button> Button;
        Required<Platform::Image> Image;
        Required<Platform::Button> GiveToSimulButton;
        Required<Text> GiveToSimulText;

        FIELDS_AFTER(Component, CountText, Title, Button, Image, GiveToSimulButton, GiveToSimulText)

        void Init(ECollection id, const std::string& count, Action onClick);
        void Init(const Ref<Sprite>& sprite, const std::string& count, Action onClick);
        void ShowCount(int count, int added);
        void ShowGiveToSimul();
        static std::string GetNeedsText(const PetrolTimer* timer);
    };

    // The tab of one level.
    struct LevelView : Component
    {
        Required<Platform::Button> Button;
        Required<Text> Count;

        FIELDS_AFTER(Component, Button, Count)
    };

    // What he holds of each level, and the making of one out of lower ones.
    struct CollectionsUIController : Component
    {
        std::vector<Link<CollectionItemController>> Collections;
        std::vector<Link<LevelView>> Levels;
        Required<Object> MinView, FullView, MeltRoot, TradeRoot, Root;

        FIELDS_AFTER(Component, Collections, Levels, MinView, FullView, MeltRoot, TradeRoot, Root)
        OPERATIONS(&CollectionsUIController::CloseFullView)

        void Show();
        void Select(int level); // from 1
        void Select(ECollection id);
        void CloseFullView() { SwichView(false); }

        void OnEnable() override;

    private:
        void SwichView(bool isMelt);

        // Outlives closing the window, so reopening shows the same tab.
        int selectedLevel_ = 1;
    };
}
