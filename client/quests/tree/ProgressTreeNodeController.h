#pragma once

#include "common/quests/goals/ProgressTreeNode.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct ProgressTreeStepController : Component
    {
        static constexpr const char* Ok = "✔";

        Required<Image> RewardImage;
        Required<Text> CountText;

        FIELDS_AFTER(Component, RewardImage, CountText)

        void Show(const Ref<Sprite>& ico, int count);
        static std::string GetCountText(int count) { return count == 0 ? Ok : std::to_string(count); }
    };

    // A place of the tree: four steps and a bonus, and the lines to the places it grows from.
    struct ProgressTreeNodeController : Component
    {
        Required<ProgressTreeStepController> Bonus;
        std::vector<Link<ProgressTreeStepController>> Steps; // the bonus is the last
        Required<Image> BonusImage, BonusSuper;
        Required<Button> GetButton;
        Required<Image> GetImage;
        Required<Text> GetText, NeedText; // whom he lacks for the next step
        Required<Image> FonImage, LentaImage, LineRightImage, LineLeftImage, LineUpImage;
        Required<Button> InfoButton, InfoOver;
        Required<Text> InfoOverText, Title;

        FIELDS_AFTER(Component, Bonus, Steps, BonusImage, BonusSuper, GetButton, GetImage, GetText, NeedText, FonImage,
                     LentaImage, LineRightImage, LineLeftImage, LineUpImage, InfoButton, InfoOver, InfoOverText, Title)

        ProgressTreeNode Node;

        void Show(const ProgressTreeNode& node, const PlayerParams& pp);
        static Color GetColor(EBonus specNode);

    private:
        void ShowSteps();
        void ShowInfo();
        Routine Activate(ProgressTreeNode node); // goes on when the window is closed
    };
}
