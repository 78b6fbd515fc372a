/*
 * Draws the wait until a person's next quest with a button for each speed-up at hand, and a
 * separate panel that offers two bonuses. ShowTimer rebuilds the buttons at each call; a tap goes
 * to Speedup, and a full set can start AutoSpeedup by itself. Neither lowers the player's count
 * here, they only send requests. The panel relies on DaylikController for whether a bonus can be
 * used and for using it.
 */
#include "client/quests/cards/DaylikTimerController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/AchiverProgressController.h"
#include "client/quests/cards/DaylikController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/widgets/TextButtonController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/EServerCommand.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(DaylikTimerController, DaylikHelpController)

    void DaylikTimerController::ShowTimer(const QuestPersonTargets& qp)
    {
        constexpr float blink = 0.3F;

        // Held at zero once the moment has passed, so the bar ends full and never beyond. With an
        // interval of 3600 and 900 left it stands at 2700 of 3600.
        const int left = std::max(Times::GlobalSecondsFromNow(qp.NextQuest), 0), interval = qp.GetInterval();
        Title->Content = fmt::format("{0} {1} {2}", std::string(TextResource::Следующеезаданиекомандованиячерез),
                                     Times::ToTimeStringHM(left), std::string(TextResource::ч));
        FractionImage->Sprite = ImageExt::GetSpriteFon(qp.Id);
        Progress->ShowNoInfo("", static_cast<float>(interval - left), static_cast<float>(interval));

        // The old buttons go first, as new ones are cloned at each call and would pile up.
        SceneComponentsExt::DestroyChilds(*UskorRoot);
        const int charges = std::min(PlayerModel::I->TerraPlayer->Dayliks->SpeedUps, PlayerDayliks::MaxSpeedUps);
        for (int i = 0; i < charges; ++i)
        {
            auto& button = *Clone(UskorPrefab, {.Parent = &*UskorRoot});
            // The id is copied because qp is only a reference. The button is held by reference,
            // which is sound as the handler belongs to that same button.
            SceneComponentsExt::SetOnClick(*button.Button, [id = qp.Id, &button] { Speedup(id, button); });
            // When the wait is over the buttons are still drawn, but can't be pressed.
            button.Button->SetInteractable(left > 0);
            if (left > 0)
                SceneComponentsExt::DoBlinkMin(button.GetObject().Child("Icon")->GetTransform(), blink, -1);
        }
        // The charges were capped above, so equality means a full set even if the player holds
        // more.
        if (charges == PlayerDayliks::MaxSpeedUps && qp.Id == EMob::GeneralArgus && left > 0)
            Run(AutoSpeedup());
    }

    Routine DaylikTimerController::AutoSpeedup()
    {
        co_await Seconds{1};
        // The buttons are looked up after the pause, so the animation rises from those that are
        // there by then.
        for (const auto& button : UskorRoot->Children())
            UIImages::ShowUIFloatUpAnimationBlack(button->GetTransform().Position().XY());
        // One request stands for the whole set, whereas Speedup sends one for each tap.
        ServerController::Game->SendAddBonus(EServerCommand::AutoSpeedUpDaylik);
    }

    void DaylikTimerController::Speedup(EMob person, TextButtonController& b)
    {
        // Switched off before any check, and not switched on again here, so a button gives one
        // request at most.
        b.Button->SetInteractable(false);
        // The person is looked up again by id: if he is no longer among the waiting, or his time
        // has come, nothing is sent.
        const auto* waiting = PlayerModel::I->TerraPlayer->Dayliks->GetQuestPerson(person);
        if (!waiting || waiting->NextQuest <= Times::Now) // the card was drawn a while ago
            return;
        ServerController::Game->SendDaylikSpeedup(person);
        UIImages::ShowUIFloatUpAnimationBlack(b.GetTransform().Position().XY());
    }

    void DaylikHelpController::OnWake()
    {
        Info->Content = LocalText::Get("QuestFewSurvivors");
        ShowBonus(*Bonus1, *Bonus1Count, EBonus::UskorCitizen);
        ShowBonus(*Bonus10, *Bonus10Count, EBonus::PAddCitizens);
    }

    void DaylikHelpController::ShowBonus(Button& button, Text& text, EBonus b)
    {
        // Used twice, to fill the count now and to read it anew after a tap. The text is held by
        // reference and must live as long as the button's handler.
        const auto show = [&text, b] { text.Content = std::to_string(PlayerModel::I->Player->Bonuses.Count(b)); };
        show();
        button.SetInteractable(DaylikController::CanUse(b));
        SceneComponentsExt::SetOnClick(button,
                                       [this, &button, show, b]
                                       {
                                           ReplyWait::During(button, OperationCode::UseBonus,
                                                             [b] { DaylikController::Use(b); });
                                           // Use doesn't wait for the server's reply, so the count
                                           // is read again after a delay and not at once.
                                           Dock::SetDelay(this, 1, show);
                                       });
    }
}
