/*
 * Presents an opened node of the progress tree as a box that flies to the centre and grows. Show
 * sets up the picture and animation, and Offer gives the buttons their meaning. For the two
 * selection bonuses a button goes through Choose, which waits for the player's tree to mark the
 * node completed, then sends the choice and closes. Another super node leads to the shop. Close,
 * also reached by tapping the box, fades it and destroys the object.
 */
#include "client/quests/ProgressTreeBonusOpenController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/tree/ProgressTreeUIController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/widgets/TwoTextImageController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(ProgressTreeBonusOpenController)
    RESETS(Map, ProgressTreeBonusOpenController::I)

    void ProgressTreeBonusOpenController::Show(const ProgressTreeNode& node)
    {
        constexpr float seconds = 3, size = 2;

        I = this;
        // Copied before Offer is called, since Offer and Choose read Node and not the parameter.
        Node = node;
        Image->Sprite = ImageExt::GetSprite(node.SpecNode);
        // The box takes no tap for the three seconds in which it moves and grows, so it cannot be
        // closed in flight.
        Button->OnClick.Clear();
        Dock::SetDelay(this, seconds, [this] { Button->OnClick.Add(this, [this] { Close(); }); });
        const auto centre = UIImages::ScreenCentr();
        Tweens::Move(GetTransform(), {centre.X, centre.Y, 0}, seconds);
        Tweens::Scale(GetTransform(), size, seconds);

        Animator->Loop = false;
        SetActive(true);
        InfoRoot->SetActive(false);
        // The opening plays once, then the glowing box repeats. Loop also serves as the mark that
        // the switch was made: when it is already set, the handler returns and does not restart
        // the animation.
        Animator->OnTotalFinished.Add(this,
                                      [this]
                                      {
                                          if (Animator->Loop)
                                              return;
                                          Animator->Loop = true;
                                          Animator->AnimationsPath = {"Craft/Animations/Box/box_light"};
                                          Animator->Play();
                                      });
        CountText->Content = TextLocalExt::Name(node.SpecNode);
        const bool isChoice = node.SpecNode == EBonus::SelectCollection || node.SpecNode == EBonus::SelectResource;
        BuildButton->SetActive(node.IsSuper());
        SelectButtons->SetActive(isChoice);
        Offer();
        GameEvents::OnProgressTreeOpen(MakeRef<ProgressTreeNode>(node));
    }

    void ProgressTreeBonusOpenController::Offer()
    {
        if (Node.SpecNode == EBonus::SelectResource)
        {
            Select1ButtonText->Content = TextResource::УскоритьНайм;
            Select2ButtonText->Content = TextResource::УскоритьСборку;
            Choose(*Select1Button, ETerraTrigger::Tank);
            Choose(*Select2Button, ETerraTrigger::Storage);
        }
        else if (Node.SpecNode == EBonus::SelectCollection)
        {
            const auto materials = PlayerProgressTree::Materials();
            // A copy of its own to draw from. Each drawn material is erased, so the two buttons
            // never offer the same: after B is drawn from A, B and C, the second button gets A or
            // C. It therefore needs two different materials.
            std::vector plants(materials.begin(), materials.end());
            const auto offer = [&](Text& text, Platform::Button& button)
            {
                const auto trigger = SceneComponentsExt::Random(plants);
                std::erase(plants, trigger);
                // The player reads the name of the collection, while the button sends the trigger
                // it belongs to.
                text.Content = TextLocalExt::Name(EnumsExtensions::GetCollection(trigger));
                Choose(button, trigger);
            };
            offer(*Select1ButtonText, *Select1Button);
            offer(*Select2ButtonText, *Select2Button);
        }
        else if (Node.IsSuper())
        {
            ButtonText->Content = TextResource::Перейти;
            SceneComponentsExt::SetOnClick(*BuildButton,
                                           [this]
                                           {
                                               // Close merely starts the fade, so the tree is
                                               // hidden and the shop opened while the box is still
                                               // disappearing.
                                               Close();
                                               UIObjects::ProgressTree()->SetActive(false);
                                               UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopBonus);
                                           });
        }
    }

    // The box opens before the server has the finished place, which it asks for.
    void ProgressTreeBonusOpenController::Choose(Platform::Button& button, ETerraTrigger trigger)
    {
        // Holds the index, not the node, and fetches the tree anew at each check, so it sees the
        // state as it is then. The bound covers a tree that is still too short; a negative index
        // becomes a huge number and fails it too.
        const auto isTaken = [index = static_cast<size_t>(Node.Index)]
        {
            const auto& tree = PlayerModel::I->TerraPlayer->ProgressTree->Tree;
            return index < tree.size() && tree[index].IsCompleted();
        };
        SceneComponentsExt::SetOnClick(button,
                                       [this, trigger, isTaken]
                                       {
                                           // Hidden at once, so that one choice is made while the
                                           // wait lasts. The box stays open until the node is
                                           // completed.
                                           SelectButtons->SetActive(false);
                                           Dock::DoWhen(this, isTaken,
                                                        [this, trigger]
                                                        {
                                                            ServerController::Game->SendProgressTreeSelect(trigger);
                                                            Close();
                                                        });
                                       });
    }

    // Adds a row for each item to the group that Show has hidden, with a count of 5 written as
    // "+5". Rows are not cleared first, so a second call adds to them.
    void ProgressTreeBonusOpenController::ShowItems(const std::vector<AnyItem>& items)
    {
        for (const auto& item : items)
            Clone(InfoPrefab, {.Parent = &*InfoRoot})
                ->Show(
                    TwoTextImage(ImageExt::GetSprite(item), TextLocalExt::Name(item), fmt::format("+{0}", item.Count)));
        InfoRoot->SetActive(true);
    }

    void ProgressTreeBonusOpenController::Close()
    {
        Utils::Fade(GetObject(), 1, 0, 1);
        // The object outlives the call by the second the fade is given; destroyed at once, it
        // would vanish abruptly.
        Dock::SetDelay(this, 1, [this] { DestroyObject(); });
    }
}
