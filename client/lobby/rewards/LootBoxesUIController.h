#pragma once

#include "client/core/Statics.h"
#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EBattleSkill : int;
    enum class ERarety : uint8_t;
    enum class ESubScreen : int;
    struct Lootbox;
}

namespace Trelvane::Client
{
    struct ImageInformerController;
    struct LootBoxController;

    // The boxes that share one grade of one kind.
    struct LootGroup
    {
        ERarety Rarety{};
        EBattleSkill SkillGroup{};
        int Count = 0, Selected = 0;
    };

    // The boxes that the player has stored: he opens them one by one, or melts several down into gold.
    struct LootBoxesUIController : Component
    {
        Required<LootBoxController> LootBoxPrefab;
        Required<ImageInformerController> SelectorPrefab;
        Required<Object> LootRoot, LootSelectorRoot;
        Required<Button> ToGoldButton;
        Required<Text> ToGoldText, LimitText, CountText, PickText;

        FIELDS_AFTER(Component, LootBoxPrefab, SelectorPrefab, LootRoot, LootSelectorRoot, ToGoldButton, ToGoldText,
                     LimitText, CountText, PickText)
        OPERATIONS(&LootBoxesUIController::Hide)

        PoolInstancer<Ref<Lootbox>, LootBoxController> Pool;
        PoolInstancer<LootGroup, ImageInformerController> SelectorPool;

        void OnWake() override;
        void OnEnable() override;

        // The answer opens the list, or closes an empty one: only on the page where it was asked for.
        static void AskForList();
        static bool IsListWanted();

        void Show(const std::vector<Ref<Lootbox>>& lootboxes);
        void ShowFilters();
        void Hide();

    private:
        void Bind(LootBoxController& tile);
        bool IsOpening() const;
        void SelectGroup(const LootGroup& group);
        Routine Melt();

        static ESubScreen PageNow();

        static inline ESubScreen askedOn_{};
        static inline const Statics resets_{Statics::EScope::Map, askedOn_};

        RoutineLink melting_;
    };
}
