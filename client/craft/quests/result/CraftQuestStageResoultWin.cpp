/*
 * Runs the window that ends a quest, from the marks of its chain to the way out. Init fills in
 * stages, stars, top list and prize, then starts a timed routine that shows the prize and at last
 * opens the table with the buttons. InitForPuzzle takes a short way, opening the window at once
 * without that routine. From the table the player repeats the quest, goes on to the next or
 * leaves. Two flags guard this path: IsForceWin lets the table open once, and IsExitNow lets only
 * one button take effect.
 */
#include "client/craft/quests/result/CraftQuestStageResoultWin.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/Base.h"
#include "client/craft/board/ArmorPartElement.h"
#include "client/craft/board/CraftBackGroundPartController.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/precraft/PreCraftQuestReward.h"
#include "client/craft/precraft/StarRow.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/result/PrizeChest.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/quests/TaskSmallMapControllerQuest.h"
#include "client/terrain/triggers/TerraStorage.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/chapters/T1LandingController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/craft/QuestLine.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/TerraTrigger.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestStageResoultWin, CraftQuestResoultPrize, CraftQuestTopRow)

    using namespace QuestScene;

    namespace
    {
        // Positions count from zero, so the list takes 0 to 4.
        constexpr size_t TopRows = 5;
        constexpr float Dimmed = 0.7f; // behind the table

        CraftQuestController& QuestRun()
        {
            return *CraftQuestController::I;
        }

        // Any currency other than crystals and keys is described as coins.
        Info InfoOf(const QuestLine::Resource& resource)
        {
            switch (resource.Currency)
            {
            case ECurrency::Crystal:
                return {TextResource::Кристаллы, TextResource::Используйтедляпокупкисамыхценныхпредметов};
            case ECurrency::Keys: return {TextResource::Keys, TextResource::Спомощьюключей};
            default: return {TextResource::Coins, TextResource::Зазолотомыможете};
            }
        }

        // What a won quest has brought; none of one that is not won.
        Ref<Sprite> PrizeOf(const BaseQuestReciept& quest)
        {
            const auto* result = PlayerModel::I->Player->QuestReciepts.TryGet(quest.Name);
            if (!result || !*result)
                return nullptr;
            // A resource goes before an item. Where neither has a picture the result is null, and
            // Init hides the image.
            if (const auto resource = CraftCommon::PrizePicture((*result)->Prize))
                return resource;
            const auto item = quest.RewardItems.empty() ? nullptr : CraftData::GetItemByName(quest.RewardItems.front());
            return item ? DataLoader::GetItemImage(item.get()) : nullptr;
        }

        void ShowRow(CraftQuestTopRow& row, const TopPlayer& player)
        {
            // The stored position starts at zero, so the leader's 0 is shown as 1.
            row.Place->Content = std::to_string(player.Position + 1);
            row.Hero->Content = player.CharacterName;
            row.Hammers->Content = std::to_string(player.Hammers);
            row.Race->Sprite = ImageExt::GetSprite(player.CharacterRace);
        }
    }

    void CraftQuestStageResoultWin::OnWake()
    {
        I = this;
    }

    // Expects the quest controller to hold the finished run already. The contents are filled in
    // before the routine starts, because its later steps only reveal them.
    void CraftQuestStageResoultWin::Init(int questNumber)
    {
        const auto chain = CraftCommon::CalculateQuestQuene(QuestRun().Quest);
        for (int place = 0; const auto& quest : chain)
        {
            // The first child of Stages serves as the pattern for each mark, so it has to carry a
            // Text with an Image below it.
            auto& mark = *Clone(Stages->Child(0)->GetComponent<Text>(), {.Parent = Stages});
            mark.SetActive(true);
            mark.Content = std::to_string(quest->numQuest);
            // For questNumber 2, places 0 and 1 are "Ours", place 2 is "Main" and those from 3 on
            // are "Off". The comparison uses the place in the chain, not the numQuest that is
            // written on the mark.
            mark.Color = Theme::Current().ColorOf(place == questNumber ? "Main" : place < questNumber ? "Ours" : "Off");
            auto& prize = *mark.GetComponentBelow<Image>(true);
            prize.Sprite = PrizeOf(*quest);
            prize.SetActive(prize.Sprite != nullptr);
            ++place;
        }
        StarText->Content = StarRow(QuestRun().Stars);
        FillTopList();
        ShowResult();
        Run(ShowAndChestPrize());
    }

    // Sets IsPuzzle, which keeps ShowTable from running and makes Click_Exit lead to the outer
    // screen. Leaving is the only button offered.
    void CraftQuestStageResoultWin::InitForPuzzle(int exp, bool isSolved)
    {
        IsPuzzle = true;
        ExitQuestBut->SetCaption(LocalText::Get("QuestExitAndGet", exp, TextResource::Опыта));
        FinishPrizeLabel->Content = isSolved ? TextResource::ЗамокВзломан : TextResource::ЗамокНеВзломан;
        // Stays as the picture when the lock was not opened or no storage is known.
        Stage2Prize->Glass->Sprite = Resources::Load<Sprite>("Base/Craft/ChestPrize/st_nitral");
        if (const auto& storage = TerraStorage::LastOpen; storage && isSolved)
        {
            const auto reward = EnumsExtensions::GetReward(storage->Trigger->Type);
            // Not every type of trigger has a reward of its own; without one the trigger's picture
            // is shown.
            Stage2Prize->Glass->Sprite = reward ? ImageExt::GetSprite(*reward) : ImageExt::GetSprite(*storage->Trigger);
        }
        NextQuestBut->SetActive(false);
        AgainQuestBut->SetActive(false);
        Show->SetActive(false);
        MainWindow->SetActive(true);
    }

    // Picks the texts and pictures of the prize by the first case that fits: a quest won before, a
    // new perk, a resource, or else a part of an armour.
    void CraftQuestStageResoultWin::ShowResult()
    {
        const auto& run = QuestRun();
        const auto& rewards = run.Quest->RewardItems;
        // A quest without reward items is shown as a chest, which supplies the name and picture
        // until a case below replaces them.
        const auto item = CraftData::GetItemByName(rewards.empty() ? QuestLine::Chest : rewards.front());
        auto info = DataLoader::GetItemInfo(item.get());
        auto picture = DataLoader::GetItemImage(item.get());
        // Stands first because a repeated win brings no prize, whatever the quest lists. The
        // item's picture is kept.
        if (run.WasWon)
            info = {LocalText::Get("QuestWonAgain"), LocalText::Get("QuestPrizeOnce")};
        else if (std::dynamic_pointer_cast<BasePerk>(item))
        {
            info = {TextResource::NewRule, fmt::format("<color=Live>{0}</color>\n{1}", info.Name, info.Description)};
            Stage2Prize->PerkUnder->SetActive(true);
            // Start puts this sprite in place of the flat picture when the prize flies off.
            finalPrize3D_ = Resources::Load<Sprite>("Craft/CraftIcons/CasinIcon3");
        }
        else if (const auto* resource = QuestLine::FindResource(run.Prize.Prize))
        {
            info = InfoOf(*resource);
            // The quest's own hint replaces only the description; the name of the resource stays.
            if (const auto* known = CraftData::Quests().TryGet(run.Quest->Name); known && !known->Podskazka.empty())
                info.Description = known->Podskazka;
            picture = CraftCommon::PrizePicture(run.Prize.Prize);
            finalPrize3D_ = CraftCommon::PrizePicture(run.Prize.Prize, true);
            // The amount grows out of the base, the level stored with the run and the stars.
            Stage2Prize->Label->Content =
                std::to_string(CraftData::CalculateRewadrs(resource->Base, run.PlayerLevel, run.Stars));
        }
        else
            ShowArmorPart(run.Prize._idParts);

        Stage2Prize->Glass->Sprite = Show->FinishPrize->Sprite = picture;
        // An armour's background replaces the picture in the show but not the one on the table. If
        // it has no sprite, the prize's picture stays.
        if (const auto& back = run.Quest->Background;
            back && Resources::Exists<Sprite>(DataLoader::BaseNoneEquipments + back->Name))
            Show->FinishPrize->Sprite = Resources::Load<Sprite>(DataLoader::BaseNoneEquipments + back->Name);
        FinishPrizeLabel->Content = info.Name;
        FinishPrizeDisctiption->Content = info.Description;
        LowLvlWarning->Content = run.Prize.WarningMessage;
        if (run.Exp != 0)
        {
            // The bar is held back while the show runs; ShowTable enables it again.
            NavigationTopPanelController::I->EnableExpBar = false;
            // The sign is dropped, so both 50 and -50 read "+ 50".
            RecivedXp->Content = fmt::format("+ {0}", std::abs(run.Exp));
            // The run keeps the level the player had in it, so a higher one now means that this
            // experience raised it.
            const bool isLevelUp = PlayerModel::I->Character->Level > run.PlayerLevel;
            (isLevelUp ? LvlUp : XP)->SetActive(true);
        }
    }

    // With what it does to an armour, as the craft board will offer it.
    void CraftQuestStageResoultWin::ShowArmorPart(const std::string& id)
    {
        // Looks among the parts the player already owns, so the won part must have arrived before
        // this call. An id that matches none shows nothing.
        for (const auto& part : PlayerModel::I->Player->Craft->ArmorParts)
            if (part->_id == id)
                Clone(Templates::Find<ArmorPartObject>(ArmorPartObject::Template), {.Parent = PartPlace})
                    ->elementArmor = *part;
    }

    // A coroutine that plays the show step by step; the order of its waits is the order seen on
    // the screen. It ends by opening the table.
    Routine CraftQuestStageResoultWin::ShowAndChestPrize()
    {
        static constexpr const char* Praises[] = {"WellDone", "Delishes", "Marvelose"};
        // The halves of a weapon close over the board, and it is looked at before it gives its prize.
        const bool hasWeapon = static_cast<bool>(CraftBackGroundPartController::I);
        // The backdrop is made clear so that it doesn't cover the weapon, unless the table is
        // already open and needs it.
        if (hasWeapon && !IsForceWin)
            GetComponent<Image>()->SetAlpha(0);
        // Together with the wait after the flash this makes 27 seconds with a weapon and 7
        // without.
        co_await Seconds{hasWeapon ? 20.0f : 2.0f};
        Show->Flash();
        co_await Seconds{hasWeapon ? 7.0f : 5.0f};
        Hear("Craft/reward_coins");
        co_await Show->FlashAgain();
        // Clamping keeps the index inside the array: 0 or 1 star gives "WellDone", 3 give
        // "Marvelose". MostStars must not exceed the number of praises.
        Hear(std::string("Craft/InCraft/ThreeLine") + Praises[std::clamp(QuestRun().Stars, 1, MostStars) - 1], 0.4f);
        co_await Seconds{3};
        Show->FinishPrize->SetActive(true);
        // Made transparent right after it is switched on, so that the fade starts from nothing.
        Show->FinishPrize->SetAlpha(0);
        co_await Tweens::Fade(*Show->FinishPrize, 1, 2);
        // Asked again instead of relying on hasWeapon, because the object may have gone during the
        // waits.
        if (CraftBackGroundPartController::I)
            CraftBackGroundPartController::I->DestroyObject();
        co_await Show->MovePrizeToChest(GoodHero().HeroChestPosition);
        // The chest has to stay until the prize has reached it, hence after the awaited flight.
        Show->Chest->SetActive(false);
        QuestRun().PlayCharacterWinAnimation();
        ShowTable();
    }

    // Opens the table with its buttons, captions and top list, and decides which ways out the
    // player gets.
    void CraftQuestStageResoultWin::ShowTable()
    {
        // If the table was opened before the routine got this far, the routine's own call ends
        // here and nothing is animated twice.
        if (IsPuzzle || std::exchange(IsForceWin, true))
            return;
        Hear("Craft/reward_icon");
        Tweens::Fade(*GetComponent<Image>(), Dimmed, 1);
        const auto& quest = *QuestRun().Quest;
        ExitQuestBut->SetCaption(TextResource::Выйти);
        // A warning with the prize takes away both the next quest and the repeat, which leaves the
        // exit.
        const bool mayGoOn = QuestRun().Prize.WarningMessage.empty();
        const auto next = NextRecipe();
        NextQuestBut->SetActive(mayGoOn && next);
        // The 0 only fills the caption of a button that is hidden when there is no next quest.
        NextQuestBut->SetCaption(LocalText::Get("QuestNext", next ? next->numQuest : 0));
        for (const auto& button : {NextQuestBut, AgainQuestBut})
            Pulse(button->GetObject(), ButtonPulse);
        AgainQuestBut->SetActive(mayGoOn);
        AgainQuestBut->SetCaption(TextResource::Заново);
        // The first chain is played through, unless there is no other way out.
        const bool mustGoOn = (QuestRun().IsNulevyeQuests && !quest.NextQuest.empty()) ||
                              !TutorialOptoinsExt::IsShowInnerCraft(PlayerModel::TutorialStep());
        // Reads the state the next button was given above, so it must come after that. The exit is
        // hidden only if the player must go on and actually can.
        ExitQuestBut->SetActive(!mustGoOn || !NextQuestBut->GetObject().IsActiveSelf());
        MainWindow->SetActive(true);
        LeftTopPanel->SetActive(QuestRun().TopList.has_value());
        // Zero seconds puts the background at its size at once, before the table grows.
        DrawTopBack(0);
        // The win animation waits until the table has its full size.
        GrowTable(*MainWindow).OnDone(this, [this] { WinSystem->startAnim(); });
        NavigationTopPanelController::I->EnableExpBar = true;
        if (!mustGoOn)
            TaskSmallMapControllerQuest::ShowIn(*GetObject().Parent());
    }

    void CraftQuestStageResoultWin::FillTopList()
    {
        LeftTopList->DestroyChildrenNow();
        if (!QuestRun().TopList)
            return;
        // A copy, so that sorting leaves the run's own list alone. The sort is stable, which keeps
        // players of equal position in the order received.
        auto players = QuestRun().TopList->TopPlayers;
        std::ranges::stable_sort(players, {}, &TopPlayer::Position);
        for (const auto& player : players)
        {
            // The player's own row is filled apart from the list. At position 7 he appears only
            // there, as 8; at position 2 he appears in both.
            if (player.PlayerId == PlayerModel::Id())
                ShowRow(*MyTop, player);
            if (player.Position < static_cast<int>(TopRows))
                ShowRow(Make<CraftQuestTopRow>("Quests/TopRow", *LeftTopList), player);
        }
    }

    // Switches between the player's own row and the full list, of which exactly one is visible.
    void CraftQuestStageResoultWin::OnClickTopOpen()
    {
        constexpr float BetweenRows = 0.1f, Seconds = 0.3f;
        IsTopOpen = !IsTopOpen;
        MyTop->SetActive(!IsTopOpen);
        LeftTopList->SetActive(IsTopOpen);
        DrawTopBack(Seconds);
        // The exchange hands out the old delay and stores the next: 0, 0.1, 0.2 and so on. With
        // five rows the last starts at 0.4 and is done at 0.7 seconds.
        for (float delay = 0; const auto& row : LeftTopList->Children())
            Tweens::FadeAll(*row, 1, Seconds, 0).SetDelay(std::exchange(delay, delay + BetweenRows));
    }

    void CraftQuestStageResoultWin::DrawTopBack(float seconds)
    {
        constexpr float OwnPlace = 224; // its height
        // A quick second click would otherwise leave two tweens working on the same height.
        Tweens::Kill(*TopBack);
        Tweens::Resize(*TopBack, EAxis::Y, IsTopOpen ? LeftTopPanel->GetComponent<Rectangle>()->Height() : OwnPlace,
                       seconds);
    }

    // The next of its chain, else the next that is open and not won.
    Ref<BaseReciept> CraftQuestStageResoultWin::NextRecipe() const
    {
        const auto& quest = *QuestRun().Quest;
        // May be null, so callers must test it: ShowTable hides its button then, and
        // Click_NextStage turns to the exit.
        return Base::FindReciept(quest.NextQuest.empty()
                                     ? CraftData::GetNextRec(quest.Name, PlayerModel::I->Player->QuestReciepts)
                                     : quest.NextQuest);
    }

    void CraftQuestStageResoultWin::Click_Again()
    {
        Start(Base::FindReciept(QuestRun().Quest->Name), *AgainQuestBut);
    }

    void CraftQuestStageResoultWin::Click_NextStage()
    {
        const auto next = NextRecipe();
        // With nothing to go on to, the button acts as the exit instead of starting an empty
        // recipe.
        if (!next)
            return Click_Exit();
        Start(next, *NextQuestBut);
        OnNextStage();
    }

    // Common end of both buttons that lead to another craft. It sends the prize on its flight, if
    // there is one, before the new craft starts.
    void CraftQuestStageResoultWin::Start(const Ref<BaseReciept>& recipe, Button& pressed)
    {
        // The flag is shared with Click_Exit, so after the first button has been pressed the
        // others do nothing.
        if (std::exchange(IsExitNow, true))
            return;
        pressed.SetWaiting(true);
        auto& shield = *UIController::I->Shield->ShieldProgress;
        // Without a prize added to the shield nothing flies, and the picture stays where it is.
        if (shield.LastAddedPrize)
        {
            // Moved out of this window to the cover canvas, so the flight doesn't depend on the
            // window's own layout.
            Stage2Prize->GetObject().SetParent(&Dock::I->CoverCanvas->GetObject());
            // Set only for a perk or a resource; other prizes fly with the picture they already
            // have.
            if (finalPrize3D_)
                Stage2Prize->Glass->Sprite = finalPrize3D_;
            Tweens::Fade(*Stage2Prize->Label, 0, 1);
            // The shield must know what to move before the flight is begun.
            shield.QuestReward = &Stage2Prize->GetObject();
            shield.InitFlyReward();
        }
        CraftCommon::StartCraft(recipe);
    }

    // The screen is left only after the bar has slid away, so the button shows that it is waiting
    // until then.
    void CraftQuestStageResoultWin::Click_Exit()
    {
        if (std::exchange(IsExitNow, true))
            return;
        ExitQuestBut->SetWaiting(true);
        // In the first chapter his lesson leads him back there, too.
        CraftCommon::SlideBarAway(
            [toLand = IsPuzzle || T1LandingController::I]
            {
                // A puzzle or the first chapter leads to the outer screen with no sub-screen;
                // other quests lead to the list of craft tasks inside.
                CraftCommon::LeaveTo(toLand ? EScreen::OuterUI : EScreen::InnerUI,
                                     toLand ? ESubScreen::None : ESubScreen::InnerCraftTasks);
            });
    }
}
