/*
 * Shows what a quest or a dialogue effect brings or takes: trust, a reward, a box or loot. The
 * Show for an effect picks one helper by kind, and a task is turned into a generated quest that
 * goes through the Show for quests. The helpers write to the same texts and images, so their order
 * matters, and a later one may clear or cut what an earlier one wrote. Hide brings the views back
 * through the same helpers.
 */
#include "client/quests/dialog/CongratuationWindowController.h"

#include <fmt/ranges.h>

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikTypeChapter.h"
#include "common/quests/dialogs/DialogEffect.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(CongratuationWindowController)

    namespace
    {
        constexpr const char* Star = "\u2605";

        // Waits on the hub until nobody sees the view any more, as it may go with its window.
        void FlyWhenClosed(Image& prize, const Ref<Sprite>& box)
        {
            // The position is measured now, since the view may be gone when the flight starts. The
            // link turns empty in that case, and the box is held by value, so the flight needs
            // nothing from the view.
            Dock::DoWhen(Ownerless,
                         [place = Link(&prize), box, from = prize.GetTransform().Position().XY()]
                         {
                             if (place && place->IsActive())
                                 return false;
                             // The view still exists but isn't seen, so it is switched off itself
                             // and won't come back along with its window.
                             if (place)
                                 place->SetActive(false);
                             // Without the world's screen there is no loot button to fly to; the
                             // wait ends all the same.
                             if (UIImages::I && UIPlayController::I)
                                 UIImages::I->ShowFlyImage(
                                     box, from, UIPlayController::I->LootButton->GetTransform().Position().XY());
                             return true;
                         });
        }
    }

    void CongratuationWindowController::ShowTrast(const DialogEffect* trast)
    {
        Background->SetActive(true);
        // No effect and a count of zero look alike: neutral pictures and no text.
        if (!trast || trast->Count == 0)
        {
            TrastText->Content.clear();
            TrastImage->Sprite = Neutral;
            Background->Sprite = NeutralFon;
            return;
        }
        TrastText->Content = TextResource::Отношение + " " + StringExtensions::ToStringPlusMinus(trast->Count);
        const bool isGood = trast->Count >= 1;
        TrastImage->Sprite = isGood ? Good : Bad;
        Background->Sprite = isGood ? GoodFon : BadFon;
        // Keeps the first line only. After ShowLootImage that is the count, when there are several
        // of an item. A single item's text begins with a line break, at position 0, and is left
        // whole, as cutting there would empty it.
        if (const auto end = LootText->Content.find('\n'); end != std::string::npos && end > 0)
            LootText->Content.resize(end);
    }

    void CongratuationWindowController::ShowReward(const DialogEffect* effect)
    {
        // Null counts as zero, so Hide can clear the reward by passing null.
        const int count = effect ? effect->Count : 0;
        Loot->Sprite = Sprites::Get(&Sprites::Invisible);
        LootText->Content.clear();
        PrizeOk->SetActive(false); // a box, which would hide what he gets
        PrizeOff->SetActive(count < 0);
        RewardText->SetActive(count != 0);
        RewardText->Content = StringExtensions::ToStringPlusMinus(count);
        RewardImage->SetActive(effect != nullptr);
        RewardImage->Sprite = ImageExt::GetSprite(effect);
    }

    void CongratuationWindowController::ShowRewardBox(const Ref<Sprite>& box, bool fly)
    {
        constexpr int pulses = 20;

        PrizeOk->SetActive(true);
        PrizeOk->Sprite = box;
        if (!fly)
            return;
        // Only a box that is to fly pulses; FlyWhenClosed then watches it until it is no longer
        // seen.
        SceneComponentsExt::DoBlink(PrizeOk->GetTransform(), 1, pulses);
        FlyWhenClosed(*PrizeOk, box);
    }

    void CongratuationWindowController::ShowLootImage(const Lootbox* loot)
    {
        constexpr float onItsSide = -90;

        const VictoryPrize* item = loot && !loot->Items.empty() ? &loot->Items.front() : nullptr;
        const bool isKey = item && item->Type == EVictoryPrizeType::Currency && item->GetCurrency() == ECurrency::Keys;
        // The cast of a null Item gives null, so an item without one simply isn't a weapon.
        const bool isWeapon = item && dynamic_cast<const BaseWeapon*>(item->Item.get());
        LootKey->SetActive(isKey);
        // Set at every call, so a weapon's turn doesn't stay on for the next item.
        Loot->GetTransform().SetLocalRotation(Quaternion::Euler({0, 0, isWeapon ? onItsSide : 0}));
        if (!item)
        {
            LootText->Content.clear();
            // Loot without items shows the picture of experience; no loot at all shows nothing.
            Loot->Sprite = loot ? ImageExt::GetSprite(EBonus::ProgressExp) : Sprites::Get(&Sprites::Invisible);
            return;
        }
        const auto count = item->Count > 1 ? StringExtensions::ToStringPlusMinus(item->Count) : "";
        // The line breaks are there even without a count, so the type and name stay on the third
        // line in both cases.
        LootText->Content = count + "\n\n" + TextLocalExt::GetTypeText(*item) + ": " + TextLocalExt::Name(*item);
        // A key has its own view, LootKey, so this one turns invisible.
        Loot->Sprite = isKey ? Sprites::Get(&Sprites::Invisible) : ImageExt::GetSprite(*item);
    }

    void CongratuationWindowController::Show(const Daylik& daylik)
    {
        constexpr int trust = 5;
        constexpr int titleSize = 35;

        Complete = daylik.State == EDaylikState::Completed;
        PrizeOff->SetActive(false);
        RewardText->SetActive(false);
        RewardImage->SetActive(false);
        // Trust is shown only for a completed quest of Main or Task duration; any other gets a
        // neutral background and an invisible trust image.
        if (Complete && (daylik.Duration == EDuration::Main || daylik.Duration == EDuration::Task))
        {
            const DialogEffect gain{EResult::Trast, 0, trust};
            ShowTrast(&gain);
        }
        else
        {
            TrastText->Content.clear();
            Background->Sprite = NeutralFon;
            TrastImage->Sprite = Sprites::Get(&Sprites::Invisible);
        }

        // A completed quest passes null, which clears the picture and the text. This has to come
        // before the list of gains is written to LootText below.
        ShowLootImage(Complete ? nullptr : daylik.Loot.get());
        PrizeOk->SetActive(Complete);
        if (Complete)
        {
            ShowRewardBox(ImageExt::GetBoxSprite(daylik.Giver), true);
            const auto items = daylik.Loot ? daylik.Loot->GetLootInfo() : std::vector<std::string>();
            // Join puts the star only between the items, so the first star is written apart: items
            // A and B give two lines, each with its star.
            LootText->Content = fmt::format("{0}{1}", Star, fmt::join(items, std::string("\n") + Star));
        }
        RewardTitle->Content = fmt::format(
            "{0}\n{1}",
            SceneComponentsExt::InSize(LocalText::Get(Complete ? "QuestGained" : "QuestPromised"), titleSize),
            TextResource::Награда);
    }

    void CongratuationWindowController::Show(const DialogEffect& effect)
    {
        switch (effect.Effect)
        {
        // Nothing is touched, so what was shown before stays.
        case EResult::None: return;
        case EResult::Trast: return ShowTrast(&effect);
        case EResult::Item: return ShowRewardBox(ImageExt::GetSprite(&effect), true);
        case EResult::Task: return ShowTask(effect);
        default: return ShowReward(&effect);
        }
    }

    void CongratuationWindowController::ShowTask(const DialogEffect& task)
    {
        const auto& logic = DialogLogicExt::I().DialogLogic;
        const auto giver = logic && logic->Npc ? logic->Npc->Id : EMob::No;
        // For a task, Count isn't an amount but the number of the ETask. The giver is the one in
        // the current dialogue, or No if there is none.
        const auto quest = DaylikTypeChapter::GenerateMissionQuest(static_cast<ETask>(task.Count), giver);
        if (!quest)
        {
            RewardTitle->Content = TextResource::ЗадачаВыполнена;
            return;
        }
        // Subtype holds the task's status: anything above Return counts as completed and shows the
        // box, Return and below show what is promised.
        quest->State = task.Subtype > ToNumber(ETaskStatus::Return) ? EDaylikState::Completed : EDaylikState::Started;
        Show(*quest);
    }

    void CongratuationWindowController::Hide()
    {
        // ShowTrast switches the background on even for null, so it must be switched off after it.
        // ShowReward hides PrizeOk, which also lets a waiting box start its flight.
        ShowTrast(nullptr);
        ShowReward(nullptr);
        RewardTitle->Content.clear();
        LootKey->SetActive(false);
        Background->SetActive(false);
    }
}
