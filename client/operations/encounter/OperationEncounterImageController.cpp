/*
 * Fills the panel of one encounter and switches it between a description, its defenders and the
 * orders for a party. Show with a position sets up the step button, returns the panel to the
 * description, and then either passes a known encounter to ShowKnown or puts up texts for an
 * unknown one. ShowCommands is a separate way in, used when a party is picked from the list. Both
 * go through Show(EView), so the three views exclude one another.
 */
#include "client/operations/encounter/OperationEncounterImageController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/operations/encounter/OperationCommandsController.h"
#include "client/operations/encounter/OperationEncounterInfoController.h"
#include "client/operations/party/OperationMobsController.h"
#include "client/socialmap/menus/MenuTrofeyController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIObjects.h"
#include "client/ui/widgets/MultyImageController.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationEncounterType.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/PlayerOperation.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(OperationEncounterImageController)

    namespace
    {
        // One sign for each twentieth by which a coefficient differs from 1.
        int SignsFor(float coefficient)
        {
            // The quotient for 1.05 can fall just under 1 and would be cut to 0; the added 0.01
            // lifts it back to one sign. The difference is taken without its direction, so 0.85
            // and 1.15 both give 3, while 1.04 gives 0.8 and no sign.
            constexpr float ofSign = 0.05F, nearly = 0.01F; // 1.05 is a little less
            return ToIntTruncated(std::abs(coefficient - 1) / ofSign + nearly);
        }
    }

    void OperationEncounterImageController::Show(EView view)
    {
        // The three objects are switched together, so one view cannot stay visible under another.
        GarnizonGroup->SetActive(view == EView::Garnizon);
        EnDescription->SetActive(view == EView::Info);
        Commands->SetActive(view == EView::Commands);
    }

    void OperationEncounterImageController::Show(const Ref<PlayerOperation>& operation, int pos)
    {
        const auto& en = operation->GetEncounter(pos);
        // An id of None is not asked for its type. A null type, from either cause, means that the
        // point is shown as unknown.
        const auto* type = en.Id == EOperationEncounter::None ? nullptr : en.Type();
        // Done before the type is looked at, so a party can also be sent to an unknown point.
        ShowWay(operation, pos);
        InfoButton->SetInteractable(type != nullptr);
        InfoGroup->SetActive(type != nullptr);
        // An earlier ShowCommands may have left the gifts visible.
        Gifts->SetActive(false);
        Show(EView::Info);
        if (type)
            return ShowKnown(en, *type);
        // Only the unknown case needs this here, since ShowKnown decides on the image by itself.
        BuildEffectImage->SetActive(false);
        EncounterImage->Sprite = Sprites::Get(&Sprites::NeonQuestionBig);
        TitleText->Content = TextResource::ПунктНазначенияНеРазведан;
        EnDescription->Content = TextResource::НеизведанныйОбъектЖдёт;
    }

    // One step, for a party that stands.
    void OperationEncounterImageController::ShowWay(const Ref<PlayerOperation>& operation, int pos)
    {
        const auto& party = operation->Party;
        // Without a party the ways are read from point 0, but isThere is then false and the button
        // stays disabled.
        const int from = party ? party->Prev : 0;
        const auto& ways = operation->GetEncounterPoint(from).Paths;
        const bool isThere = party && !party->IsDisable && party->State != EOperationPartyState::Init;
        // Prev equal to Target means that the party is not under way. For a party standing at 3
        // with paths to 4 and 5, the button works for 4 and 5, but not for 3 itself or for 7,
        // which would take more than one step. isThere is tested first because it guards the reads
        // of party.
        GoToButton->SetInteractable(isThere && party->Prev == party->Target && pos != from &&
                                    std::ranges::any_of(ways, [pos](const auto& way) { return way.Next == pos; }));
        // The handler holds its own reference to the operation and a copy of pos, so it can run
        // long after this call. It sends the order, starts the wait for the reply on the button,
        // and closes the whole encounter window, not just this panel.
        SceneComponentsExt::SetOnClick(*GoToButton,
                                       [this, operation, pos]
                                       {
                                           ServerController::Game->SendOperationCommand(
                                               *operation, EOperationCommand::Goto, pos, -1);
                                           ReplyWait::Begin(*GoToButton, OperationCode::OperationCommand);
                                           UIObjects::EncounterInfo()->SetActive(false);
                                       });
    }

    void OperationEncounterImageController::ShowKnown(const OperationEncounter& en, const OperationEncounterType& type)
    {
        const auto info = TextLocalExt::LoadInfo(en.Id);
        TitleText->Content = info.Name;
        EnDescription->Content = info.Description;
        EncounterImage->Sprite = ImageExt::GetSprite(en.Id);
        // Leads back to the description from the defenders as well as from the orders.
        SceneComponentsExt::SetOnClick(*BackButton, [this] { Show(EView::Info); });
        CpText->Content = fmt::format("{}/{}", en.Force, en.MaxForce);
        KilledPartiesText->Content = std::to_string(en.KilledParties);
        ForceLimitText->Content = fmt::format("{}%", type.ForceLimit);
        // The lower bound of 1 keeps a MaxForce of 0 from dividing by zero; CpText above still
        // shows the real numbers.
        CpProgressImage->FillAmount = static_cast<float>(en.Force) / static_cast<float>(std::max(en.MaxForce, 1));
        BonusLevel->Show(type.AtkLvl > 0 ? AtkLvlBigSprite : AtkLvlSmallSprite, SignsFor(type.AtkLvl));
        BonusCount->Show(type.AtkCount > 0 ? AtkCountBigSprite : AtkCountSmallSprite, SignsFor(type.AtkCount));

        // Both lists are built now and copied into the handler below, because en and type are
        // references that the handler does not keep. An enemy is entered with 1 where a boss
        // brings its own N.
        std::vector<Ref<OperationPartyMember>> garnizon, bosses;
        for (const auto enemy : type.Enemies)
            garnizon.push_back(MakeRef<OperationPartyMember>(enemy, 0, 1));
        for (const auto& boss : en.Bosses)
            bosses.push_back(MakeRef<OperationPartyMember>(boss.Id, 0, boss.N));
        // The button is a toggle whose state is GarnizonGroup being active. From the description
        // or the orders a click opens the defenders and fills both lists; a second click returns
        // to the description.
        SceneComponentsExt::SetOnClick(*InfoButton,
                                       [this, garnizon, bosses]
                                       {
                                           if (GarnizonGroup->IsActive())
                                               return Show(EView::Info);
                                           Show(EView::Garnizon);
                                           Garnizon->Show(garnizon, false);
                                           Bosses->Show(bosses, true);
                                       });
        // A reused panel may still show the effect of another encounter, so the image is switched
        // off for None and not just left alone.
        const auto effect = en.GetBuildEffect();
        BuildEffectImage->SetActive(effect != EEcoEffect::None);
        if (effect != EEcoEffect::None)
            BuildEffectImage->Sprite = ImageExt::GetSprite(effect);
    }

    void OperationEncounterImageController::ShowCommands(const Ref<PlayerOperation>& operation,
                                                         const Ref<PartyUserResult>& m)
    {
        // This changes only the view and the gifts; the encounter texts and the step button stay
        // as the last Show with a position set them. The next such Show leaves the orders again.
        Show(EView::Commands);
        Commands->Show(operation, m);
        // Gifts are for somebody else's party, so they are hidden when the party belongs to the
        // main player.
        const bool isOther = !ServerComponentsExt::IsMainPlayer(*m);
        Gifts->SetActive(isOther);
        if (isOther && m->Party)
            Gifts->Show(operation, m->Party);
    }
}
