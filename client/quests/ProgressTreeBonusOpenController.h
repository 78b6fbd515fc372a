/*
 * Declares the component that presents the bonus of one ProgressTreeNode, with a picture, texts,
 * an animator, an info list and two select buttons.
 */
#pragma once

#include <vector>

#include "common/quests/goals/ProgressTreeNode.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    // The fixed underlying type lets Choose take the enum by value without its full header. The
    // definition must name int as well.
    enum class ETerraTrigger : int;
    // May stay incomplete here, because the vector of it is only taken by reference.
    struct AnyItem;
}

namespace Trelvane::Client
{
    struct SimpleAnimator;
    struct TwoTextImageController;

    // The bonus of a finished place of the tree comes out of its box. Some leave a choice.
    struct ProgressTreeBonusOpenController : Component
    {
        static inline Link<ProgressTreeBonusOpenController> I; // the latest

        Required<Platform::Image> Image;
        Required<Text> CountText, ButtonText;
        Required<SimpleAnimator> Animator;
        Required<Platform::Button> Button, BuildButton;
        Required<Object> InfoRoot;
        Required<TwoTextImageController> InfoPrefab;
        Required<Object> SelectButtons;
        Required<Text> Select1ButtonText;
        Required<Platform::Button> Select1Button;
        Required<Text> Select2ButtonText;
        Required<Platform::Button> Select2Button;

        // Node is not in this list, and neither is the static I.
        FIELDS_AFTER(Component, Image, CountText, ButtonText, Animator, Button, BuildButton, InfoRoot, InfoPrefab,
                     SelectButtons, Select1ButtonText, Select1Button, Select2ButtonText, Select2Button)

        ProgressTreeNode Node;

        void Show(const ProgressTreeNode& node);
        void ShowItems(const std::vector<AnyItem>& items); // of an opened pack
        void Close();

    private:
        void Offer();
        void Choose(Platform::Button& button, ETerraTrigger trigger);
    };
}
