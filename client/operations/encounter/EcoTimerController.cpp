/*
 * Shows what a party will gain where it stays and how long that takes. ShowTest decides whether
 * there is anything to gain and fills the views; Show turns the object on or off by its answer.
 * TextFor joins the two questions of which words to show and whether anybody in the party can
 * profit, with an empty text as the no.
 */
#include "client/operations/encounter/EcoTimerController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/operations/EOperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/player/Times.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(EcoTimerController)

    namespace
    {
        constexpr int RoundSeconds = 600, EffectSeconds = 3 * RoundSeconds;
        constexpr const char* Experience = "+10XP";

        // Empty when the effect has nobody to act on.
        std::string TextFor(const OperationParty& party, EEcoEffect eco)
        {
            // True if there is a member of the wanted kind whose count lies under the limit.
            const auto any = [&party](bool isDron, int below)
            {
                return std::ranges::any_of(party.Members, [=](const auto& member)
                                           { return member->IsDron() == isDron && below > member->Count; });
            };
            // The highest int as a limit leaves just the kind to matter, which suits experience;
            // full asks for a member with room for one more.
            constexpr int anyCount = std::numeric_limits<int>::max(), full = OperationParty::MostByEco;
            switch (eco)
            {
            case EEcoEffect::HeroExp: return Experience;
            case EEcoEffect::DronAdd: return any(true, full) ? TextResource::x1Дрон : "";
            case EEcoEffect::DaylikXpDron: return any(true, anyCount) ? Experience : "";
            case EEcoEffect::AllyAdd: return any(false, full) ? TextResource::x1Наёмник : "";
            case EEcoEffect::DaylikXpAlly: return any(false, anyCount) ? Experience : "";
            default: return "";
            }
        }
    }

    void EcoTimerController::Show(const OperationParty* p, EEcoEffect eco, int toNextRound)
    {
        SetActive(ShowTest(p, eco, toNextRound));
    }

    bool EcoTimerController::ShowTest(const OperationParty* p, EEcoEffect eco, int toNextRound)
    {
        // These early returns leave the old text and picture in place, so a caller of ShowTest has
        // to heed the result.
        if (!p || p->Enemy || p->State == EOperationPartyState::CaptureEn)
            return false;
        const auto text = TextFor(*p, eco);
        if (text.empty())
            return false;
        // With 200 seconds to the next round and 1200 to the effect, 200 + 1200 - 600 = 800 are
        // left, and the bar stands at 1 - 800 / 1800, about 0.56.
        const int left = toNextRound + p->GetTimeToEco() - RoundSeconds;
        EcoEffectText->Content = text;
        EcoProgressImage->FillAmount = 1 - static_cast<float>(left) / EffectSeconds;
        EcoEffectImage->Sprite = ImageExt::GetSprite(eco);
        EcoTimerText->Content = Times::ToTimeStringHS(left);
        return true;
    }
}
