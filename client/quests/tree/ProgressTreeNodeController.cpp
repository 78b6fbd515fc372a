/*
 * Runs the window of the progress tree, its nodes and their steps. The window orders the nodes by
 * rows and gives each to a view, which keeps a copy in Node for later clicks. A click on the get
 * button starts Activate, which plays the taking of a step and only then asks the server; an
 * update of the tree leads back to Show. Show also undoes what Activate has locked and hidden, so
 * a failed request ends there too.
 */
#include "client/quests/tree/ProgressTreeNodeController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/ProgressTreeBonusOpenController.h"
#include "client/quests/tree/ProgressTreeUIController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/OperationCode.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/social/SocialPerson.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/interface/ScrollView.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RECORDS(ProgressTreeUIController, ProgressTreeNodeController, ProgressTreeStepController)

    // ---- the window ----

    void ProgressTreeUIController::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateProgressTree, [this] { Show(); });
        Show();
        Delay(0, [this] { ShowFirstOpen(); }); // when its size is known
        OfferOwedChoice();
    }

    // The first row stands lowest, below the edge of a grown tree.
    void ProgressTreeUIController::ShowFirstOpen() const
    {
        auto* list = Root->GetComponentAbove<ScrollView>();
        const auto isOpen = [](const auto& place) { return place && place->GetButton->GetObject().IsActiveSelf(); };
        const auto& places = Pool.Instances;
        // Show puts the lowest row at the end of the pool, so the search goes backwards. An active
        // button marks a node whose next step can be had now.
        if (const auto first = std::find_if(places.rbegin(), places.rend(), isOpen); list && first != places.rend())
            list->ScrollTo((*first)->GetObject());
    }

    // One that he has closed without an answer, or that was lost with the connection.
    void ProgressTreeUIController::OfferOwedChoice() const
    {
        const auto& tree = *PlayerModel::I->TerraPlayer->ProgressTree;
        const auto isOwed = [&](const ProgressTreeNode& node)
        {
            const bool isChoice = node.SpecNode == EBonus::SelectCollection || node.SpecNode == EBonus::SelectResource;
            return isChoice && node.IsCompleted() && tree.OwesChoice(node.SpecNode);
        };
        // Only the first owed choice is offered, and none while a bonus window is already there,
        // or two would lie over each other.
        if (const auto place = std::ranges::find_if(tree.Tree, isOwed);
            place != tree.Tree.end() && !ProgressTreeBonusOpenController::I)
            Clone(BonusAnimationPrefab, {.Parent = &Dock::I->CoverCanvas->GetObject()})->Show(*place);
    }

    void ProgressTreeUIController::Hide()
    {
        SetActive(false);
        if (UIPlayController::I)
            UIPlayController::I->CloseCurrentUI();
    }

    // The last row first, each in its own order.
    void ProgressTreeUIController::Show()
    {
        const auto& tree = PlayerModel::I->TerraPlayer->ProgressTree->Tree;
        // A copy, so that the tree keeps its order. With three columns, 1 2 3 4 5 6 is first
        // turned into 6 5 4 3 2 1, and the loop then makes 4 5 6 1 2 3. The tree must consist of
        // whole rows, or the groups would straddle two of them.
        std::vector<ProgressTreeNode> rows(tree.rbegin(), tree.rend());
        for (size_t row = 0; row + PlayerProgressTree::ColumnsCount <= rows.size();
             row += PlayerProgressTree::ColumnsCount)
            std::reverse(rows.begin() + static_cast<std::ptrdiff_t>(row),
                         rows.begin() + static_cast<std::ptrdiff_t>(row + PlayerProgressTree::ColumnsCount));
        Pool.ShowAll(rows, *NodePrefab, *Root, [](const ProgressTreeNode& node, ProgressTreeNodeController& view)
                     { view.Show(node, PlayerModel::Params); });
    }

    // ---- a place ----

    void ProgressTreeStepController::Show(const Ref<Sprite>& ico, int count)
    {
        // Zero hides the whole step, which ShowSteps uses to remove the bonus of a completed node.
        SetActive(count > 0);
        RewardImage->Sprite = ico;
        CountText->Content = GetCountText(count);
    }

    Color ProgressTreeNodeController::GetColor(EBonus specNode)
    {
        // Other nodes get a colour with alpha 0, so the image stays active but can't be seen.
        return EnumsExtensions::IsSuper(specNode) ? Color::Yellow : Color{1, 1, 1, 0};
    }

    void ProgressTreeNodeController::Show(const ProgressTreeNode& node, const PlayerParams& pp)
    {
        const auto& tree = *pp.TerraPlayer->ProgressTree;
        const auto& layout = ProgressTreeNodeTemplates::GetTemplate(node.Index);
        // A neighbour below 1 stands for none. The lines are set before the early return, so a
        // node that isn't there doesn't keep those of an earlier Show.
        const auto grows = [&](int from) { return from >= 1 && tree.IsNodeVisible(from); };
        LineRightImage->SetActive(grows(layout.PrevRight));
        LineLeftImage->SetActive(grows(layout.PrevLeft));
        LineUpImage->SetActive(grows(layout.PrevUp));

        Node = node;
        const bool isThere = node.State != EProgressState::None && node.State != EProgressState::Hide;
        FonImage->SetActive(isThere);
        if (!isThere)
            return;
        // In Complete4 only the last step is left, and for a super node that one takes an officer
        // instead of a loyalist.
        const bool needsOfficer = node.IsSuper() && node.State == EProgressState::Complete4;
        GetImage->Sprite =
            ImageExt::GetSprite(needsOfficer ? EAchiverPersons::PersonOfficer : EAchiverPersons::PersonLoyalist);
        const bool isOpen = node.State != EProgressState::Blocked && !node.IsCompleted() && tree.IsNodeOpen(node.Index);
        // Button and text exclude each other; a node that isn't open shows neither.
        GetButton->SetActive(isOpen && node.IsCanOpen(pp));
        NeedText->SetActive(isOpen && !node.IsCanOpen(pp));
        const bool isLastStep = node.State == EProgressState::Complete4; // all else is his already
        NeedText->Content = LocalText::Get(node.IsNeedOfficer(pp) ? "QuestNeedOfficer"
                                           : isLastStep           ? "QuestNeedLastLoyalist"
                                                                  : "QuestNeedLoyalist");
        // Activate locks the buttons of all nodes, and this is where they come back.
        GetButton->SetInteractable(true);
        SceneComponentsExt::SetOnClick(*GetButton, [this] { FrameLoop::Hub().Run(Activate(Node)); });
        GetText->Content = TextResource::Get;
        FonImage->Sprite = ImageExt::GetSpriteFon(node);
        LentaImage->Color = GetColor(node.SpecNode);
        ShowSteps();
        SceneComponentsExt::SetOnClick(*InfoButton, [this] { ShowInfo(); });
        SceneComponentsExt::SetOnClick(*InfoOver, [this] { InfoOver->SetActive(false); });
    }

    void ProgressTreeNodeController::ShowSteps()
    {
        const auto& tree = *PlayerModel::I->TerraPlayer->ProgressTree;
        const auto icon = ImageExt::GetSpriteIco(Node);
        for (int i = 0; i < PlayerProgressTree::StepsCount; ++i)
            Steps.at(static_cast<size_t>(i))->Show(icon, Node.GetCount(i, tree));
        Title->Content = TextLocalExt::LoadInfo(Node.SpecNode).Name;
        const bool isSuper = Node.IsSuper();
        BonusSuper->SetActive(isSuper);
        BonusSuper->SetAlpha(1); // a place that was taken has faded it
        BonusImage->SetActive(!isSuper);
        // Must precede the Show of Bonus, which writes its sprite into whichever image is linked
        // here; the other of the two has just been hidden.
        Bonus->RewardImage = Link(isSuper ? BonusSuper.Get() : BonusImage.Get());
        const auto reward = ImageExt::GetSpriteBonus(Node);
        Bonus->Show(reward ? reward : ImageExt::GetSprite(EBonus::B09QuestScroll), Node.IsCompleted() ? 0 : 1);
    }

    void ProgressTreeNodeController::ShowInfo()
    {
        InfoOverText->Content = TextLocalExt::LoadInfo(Node.SpecNode).Description;
        InfoOver->SetActive(true);
        AudioCollection::StandardClick();
        GameEvents::OnShowInfo(NameOf(Node.SpecNode));
    }

    // Takes the node by value because Show may replace the member during the waits. After a
    // co_await it touches only locals and shared objects, no members, and that must stay so, as
    // the view may be gone by then.
    Routine ProgressTreeNodeController::Activate(ProgressTreeNode node)
    {
        constexpr Vector3 aside{65, 0, 0};
        constexpr float opening = 2.5F, taking = 1.5F, burst = 0.2F;

        // Until the answer nobody else can be had for the loyalist who goes there.
        for (const auto& place : UIObjects::ProgressTree()->Pool.Instances)
            place->GetButton->SetInteractable(false);
        // The number of the state counts from 1 and the steps from 0, so a state numbered 3 takes
        // Steps[2]. A 0 would become a huge index, and at would throw.
        auto& taken = *Steps.at(static_cast<size_t>(ToNumber(node.State) - 1));
        const auto start = taken.GetTransform().Position() - aside;
        const auto count = taken.CountText->GetTransform().Position();
        const float middle = (count.X + taken.RewardImage->GetTransform().Position().X) / 2;
        UIImages::ShowUIFloatUpTakeAnimationForTree({middle, taken.GetTransform().Position().Y}, {1, 1, 1});
        taken.SetActive(false);

        // The last step opens the bonus window instead of the small burst. The window's button is
        // transparent for the first 2.5 seconds and then fades in.
        if (node.State > EProgressState::Complete3)
        {
            Tweens::Fade(*LentaImage, 0, 0);
            Tweens::Fade(*BonusSuper, 0, 0);
            Link<ProgressTreeBonusOpenController> box =
                Clone(UIObjects::ProgressTree()->BonusAnimationPrefab, {.Parent = &Dock::I->CoverCanvas->GetObject()});
            box->GetTransform().SetPosition(start);
            box->Show(node);
            box->BuildButton->Image->SetAlpha(0);
            co_await Seconds{opening};
            // The window may have been closed during the wait.
            if (box)
                Tweens::Fade(*box->BuildButton->Image, 1, 1);
        }
        else
        {
            co_await Seconds{taking};
            UIImages::ShowUIAnimationGexaedr(count.XY());
            co_await Seconds{burst};
        }
        if (UIImages::I)
            UIImages::I->CurrencyFromPosition = start.XY();
        // Sent 2.5 seconds after the click for a last step and 1.5 + 0.2 = 1.7 seconds after it
        // for the others, so a redraw by the answer can't cut the animation short.
        ServerController::Game->SendGetProgressTree(node.Index);
        if (const auto window = UIObjects::Loaded<ProgressTreeUIController>())
            ReplyWait::Begin(*window, OperationCode::GetProgressTree,
                             [window](bool isDone)
                             {
                                 // After a failure the step is still hidden and the buttons are
                                 // locked; Show restores both.
                                 if (!isDone)
                                     window->Show();
                             });
    }
}
