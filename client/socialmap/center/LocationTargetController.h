#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct Location;
    struct LocationTask;
    struct PlayerTargets;
    struct SubLocation;
}

namespace Trelvane::Client
{
    struct ImageInformerController;
    struct SimpleAnimator;

    // One task of a location with its goals. With the player's targets it shows how far he is and hands out the
    // bonuses; without them it can be selected to start with.
    struct LocationTargetController : Component
    {
        static constexpr float BlockWidth = 28.56F; // blocks of the bar
        static constexpr float X1 = 23;             // units of one block

        Ref<const LocationTask> Task; // or none
        Required<SimpleAnimator> TargetImage;
        Required<Text> LocationTargets, MainTarget;
        Required<Image> Progress, ProgressBack;
        Required<Image> InfoImage; // of a bonus that is explained, in place of the medal
        Required<Text> HardText;
        Required<Object> HardLock;
        Required<Button> SelectButton;
        Required<Object> BonusesRoot; // with the views of the bonuses
        PoolInstancer<AnyItem, ImageInformerController> Bonuses;

        FIELDS_AFTER(Component, TargetImage, LocationTargets, MainTarget, Progress, ProgressBack, InfoImage, HardText,
                     HardLock, SelectButton, BonusesRoot)

        void Show(const Location& location, const Ref<const LocationTask>& task, const PlayerTargets* targets);
        void ShowProgress(float cur, float max, float step);

    private:
        void ShowTargets(const Location& location, const PlayerTargets* targets);
        void ShowHardness(const Location& location, bool isInGame);
        void ShowBonuses(const Location& location, const PlayerTargets* targets);
        void ShowBonus(ImageInformerController& view, const AnyItem& bonus, bool canTake, bool isGone);
        void ShowInfo(const AnyItem& item);
        static std::string GetLevelHard(int level);
    };
}
