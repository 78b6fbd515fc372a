/*
 * Keeps one entry of the biome menu in step with what is known of its biome, and lets the player
 * spend an item on exploring it. Show stores the name, difficulty and nearness first, because
 * UpdateData finds its record by the name and opens the research button only for a near biome.
 * MovePerson and UnMove put on and take off the mark of a chosen person. OnFrame follows the
 * static Move, which all entries share, to start and stop the blinking.
 */
#include "client/socialmap/menus/BiomsInfoController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(BiomsInfoController, BiomInfoResearchController)
    RESETS(Player, BiomsInfoController::Move)

    void BiomsInfoController::Show(int c, const std::string& val, const Ref<Sprite>& image, const std::string& id,
                                   const std::string& name, const Known& bd, bool vis, std::function<void()> onClick)
    {
        Plus->SetEnabled(false);
        // The text must begin with a number, or std::stoi throws. UnMove prints link, so it has to
        // be set before that call.
        link = std::stoi(val);
        NameBiom = id;
        Name->Content = name;
        Ico->Sprite = image;
        IsNear = vis;
        UpdateData(bd, c);
        UnMove();
        SceneComponentsExt::SetOnClick(*ButtonResearch, [this] { Research(); });
        if (onClick)
            SceneComponentsExt::SetOnClick(*Button, std::move(onClick));
    }

    // When no record bears this name, the entry keeps its earlier record, item and look.
    void BiomsInfoController::UpdateData(const Known& biomData, int count)
    {
        const auto found =
            std::ranges::find_if(biomData, [this](const auto& data) { return NameOf(data->Id) == NameBiom; });
        if (found == biomData.end())
            return;
        BiomData = *found;
        // A price of 0 counts as full and avoids the division. Otherwise 30 explored of 120 fills
        // 0.25 of the bar; without the casts, whole numbers would give 0.
        Target->FillAmount =
            BiomData->Price == 0 ? 1 : static_cast<float>(BiomData->Explore) / static_cast<float>(BiomData->Price);
        TextTarget->Content = fmt::format("{}/{}", BiomData->Explore, BiomData->Price);
        BiomData->Explored ? UnBlocked() : Bloked();
        item = BiomData->ItemForResearch;
        IcoItem->SetEnabled(item != nullptr);
        if (item)
            IcoItem->Sprite = ImageExt::GetSprite(*item);
        // HasItem dereferences item, so the check for one must stay before it. The count matters
        // only while IsLockEnabled is on.
        ButtonResearch->IsInteractable = IsNear && item && (count > 0 || !MainConstants::IsLockEnabled) && HasItem();
    }

    // One mob of the asked kind is enough, or one unit of the asked drone currency. Other
    // currencies and kinds of item give false, and so does a mob while there is no TerraPlayer.
    bool BiomsInfoController::HasItem() const
    {
        if (item->Type == EVictoryPrizeType::Mob)
            return PlayerModel::I->TerraPlayer && PlayerModel::I->TerraPlayer->Allies.CountAll(item->GetMob()) > 0;
        const auto money = item->GetCurrency();
        return item->Type == EVictoryPrizeType::Currency &&
               (money == ECurrency::DronBlue || money == ECurrency::DronRed || money == ECurrency::DronYellow) &&
               PlayerModel::I->GetMoney(money) > 0;
    }

    void BiomsInfoController::Bloked()
    {
        RootProgress->SetActive(true);
        ButtonResearch->SetActive(true);
        RootImageWay->SetActive(false);
    }

    void BiomsInfoController::UnBlocked()
    {
        RootProgress->SetActive(false);
        ButtonResearch->SetActive(false);
        RootImageWay->SetActive(true);
    }

    // Sends the item and record that UpdateData stored last. Nothing in the entry changes here:
    // progress moves only with the next UpdateData.
    void BiomsInfoController::Research()
    {
        ServerController::Game->SendBiomResearchExchange(item, BiomData);
        UIImages::ShowUIAnimationGexaedr(Input::PointerPosition());
        GameEvents::OnSocialResearch(*item);
    }

    // The green count stands in for the difficulty until UnMove writes link back.
    void BiomsInfoController::MovePerson(const Ref<Sprite>& person, int count)
    {
        IcoNone->SetEnabled(false);
        IcoSelect->SetEnabled(true);
        IcoPerson->Sprite = person;
        IcoPerson->SetEnabled(true);
        IcoCircle->SetEnabled(true);
        Plus->SetEnabled(false);
        Selected = true;
        Count->Color = Colors::XpGreen;
        Count->Content = std::to_string(count);
    }

    void BiomsInfoController::UnMove()
    {
        Count->Content = std::to_string(link);
        Count->Color = Color::White;
        IcoSelect->SetEnabled(false);
        IcoNone->SetEnabled(true);
        IcoPerson->SetEnabled(false);
        IcoCircle->SetEnabled(false);
        Selected = false;
    }

    // ---- while a person is moved, the open biomes blink ----

    void BiomsInfoController::OnFrame()
    {
        // Clearing startAnim keeps the next frames from starting a second routine beside the
        // first.
        if (startAnim && Move && BiomData && BiomData->Explored && !Selected)
        {
            startAnim = false;
            blink_ = Run(AnimationMove());
        }
        if (!Move)
            StopAnimation();
    }

    void BiomsInfoController::OnDisable()
    {
        // An entry disabled in the middle of a blink must be armed again, or OnFrame would find
        // startAnim false and not blink later.
        blink_ = {};
        startAnim = true;
    }

    // The loop has no end of its own and is stopped from outside. TimeTick outlives it, so a later
    // run goes on with the look that was due next.
    Routine BiomsInfoController::AnimationMove()
    {
        constexpr float step = 0.5F;
        while (true)
        {
            IcoNone->SetEnabled(!TimeTick);
            IcoSelect->SetEnabled(TimeTick);
            Plus->SetEnabled(TimeTick);
            TimeTick = !TimeTick;
            co_await Seconds{step};
        }
    }

    void BiomsInfoController::StopAnimation()
    {
        // OnFrame calls this in every frame without a move, so it must cost nothing and change no
        // icons when no blink runs.
        if (!blink_.IsRunning())
            return;
        std::exchange(blink_, {}).Stop();
        startAnim = true;
        // A chosen entry keeps its selected icon; the resting look below would wipe it out.
        if (Selected)
            return;
        IcoNone->SetEnabled(true);
        IcoSelect->SetEnabled(false);
        Plus->SetEnabled(false);
    }
}
