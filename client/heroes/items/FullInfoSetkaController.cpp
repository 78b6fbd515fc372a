/*
 * Shows the details of a reward, at once for most kinds but for equipment only after a purchase
 * with gold. ShowInfo is the centre: it stores the prize, chooses which parts are visible and
 * fills the text or the lines of stats. The magnifier's button buys the look, sets IsLuped and
 * calls ShowInfo again for the same prize. Enabled panels are counted in a static number that
 * drives one common hum.
 */
#include "client/heroes/items/FullInfoSetkaController.h"

#include <array>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/items/InfoBlockController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/LocalText.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/EVictoryPrizeType.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(FullInfoSetkaController)

    namespace
    {
        constexpr float SettleSeconds = 0.5f;
        constexpr float HumVolume = 0.5f;

        template <class Features>
        std::vector<std::string> NamesOfFeatures(const Features& features)
        {
            // Empty slots are skipped, so callers can pass optional features without testing them.
            std::vector<std::string> names;
            for (const auto& feature : features)
                if (feature)
                    names.push_back(feature->GetNameWithSymbol());
            return names;
        }

        std::string IdText(const AnyItem& item)
        {
            // The id is a variant: an enum value gives its name, any other kind is returned as the
            // text itself.
            return std::visit(
                []<class Id>(const Id& id) -> std::string
                {
                    if constexpr (std::is_enum_v<Id>)
                        return NameOf(id);
                    else
                        return id;
                },
                item.GetId());
        }
    }

    void FullInfoSetkaController::OnWake()
    {
        SceneComponentsExt::AddListener(*InfoLupa,
                                        [this]
                                        {
                                            PlayerModel::I->TryBuy(LupaCost, ECurrency::Gold,
                                                                   [self = Link(this)]
                                                                   {
                                                                       // The panel may be gone by the time the purchase is
                                                                       // through, hence the link. The flag keeps a second
                                                                       // purchase callback from opening the details and
                                                                       // sending the price again.
                                                                       if (!self || self->IsLuped)
                                                                           return;
                                                                       self->IsLuped = true;
                                                                       // Passes a copy, because ShowInfo assigns its
                                                                       // argument to this very field.
                                                                       self->ShowInfo(AnyItem(self->Item), true);
                                                                       ServerController::Game->SendChangeCurrency(
                                                                           -LupaCost, ECurrency::Gold);
                                                                   });
                                        });
    }

    void FullInfoSetkaController::Count(int change)
    {
        infoCount_ += change;
        // The count is read when the delay ends, not now. If one panel closes and another opens
        // within the half second, the hum sees 1 and goes on. The delay belongs to the dock, as
        // the panel itself may just be going away.
        if (Dock::I)
            Dock::SetDelay(Dock::I, SettleSeconds, [] { AudioCollection::InfoLoop(infoCount_ > 0, HumVolume); });
    }

    void FullInfoSetkaController::ShowInfo(const AnyItem& prize, bool show)
    {
        const bool isPiece = prize.Type == EVictoryPrizeType::Equipment;
        Item = prize;
        // Anything but equipment needs no purchase. An unbought piece therefore shows the
        // magnifier and its price but no stats; once bought, it is the other way round.
        IsLuped = IsLuped || !isPiece;
        SetActive(show);
        InfoText->SetActive(show && !isPiece);
        InfoLupa->SetActive(show && !IsLuped);
        InfoLupaCost->Content = std::to_string(LupaCost);
        InfoStatsRoot->SetActive(show && IsLuped && isPiece);
        if (!show)
            return;
        // Raised before the check for the purchase, so an unbought piece reports itself too, and
        // once more when its details are opened.
        GameEvents::OnShowInfo(IdText(prize));
        if (!IsLuped)
            return;

        // Elements have to be tested first, since they would also pass the next test and get the
        // general text.
        if (prize.Type == EVictoryPrizeType::Element)
            InfoText->Content = TextLocalExt::LoadInfo(prize.GetElement()).GetAllInfo();
        else if (!isPiece)
            InfoText->Content = TextLocalExt::LoadInfo(prize).FullInfo(" - ");
        else if (prize.Item)
            AddFeatures(*prize.Item);
        Dock::SetDelay(this, SettleSeconds, [this] { StartMoveSetka(); });
    }

    void FullInfoSetkaController::StartMoveSetka()
    {
        // The slide never ends by itself, so a second call must not lay another tween over it.
        if (std::exchange(IsMoveSetka, true))
            return;
        // Starts one step up, so that each round of the slide runs from Step down to 0.
        Setka->SetPosition({0, Step});
        InfoBlockController::Slide(*Setka, Step, Speed);
    }

    Text2Controller& FullInfoSetkaController::NewLine()
    {
        return *Clone(LinePrefab, {.Parent = InfoStatsRoot});
    }

    void FullInfoSetkaController::AddFeatures(const BaseEquipment& piece)
    {
        // The details can be shown repeatedly; without this, new lines would pile up under the old
        // ones.
        InfoStatsRoot->DestroyChildrenNow();
        // A module has one line, its impact with its value. Other pieces list their stats as they
        // work out for the player's current character.
        if (const auto* module = dynamic_cast<const BaseModule*>(&piece))
            AddLine(TextLocalExt::GetSymbolAndName(module->GetModuleType()->ImpactType), {module->GetValueText(1)});
        else
            for (const auto& stat : piece.GetStatInfo(*PlayerModel::I->Character))
                NewLine().Show(stat);

        // Both may be missing; the names that exist share one line.
        AddLine(TextResource::Способность, NamesOfFeatures(std::array{piece.SpecialAttack, piece.Ability}));
        AddLine(TextResource::Энергия, NamesOfFeatures(piece.Energy));
        AddLine(TextResource::Свойства, NamesOfFeatures(piece.Triggers));
        AddLine(TextResource::Наборы, NamesOfFeatures(piece.Complects));
    }

    void FullInfoSetkaController::AddLine(const std::string& title, const std::vector<std::string>& names)
    {
        // Beside the title there is no room for a word. Without any, the line stays.
        NewLine().Show(title, names.empty() ? " " : fmt::format("\n{}", fmt::join(names, ", ")));
    }
}
