#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/RequestTable.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/story/Story.h"

// What the chapters ask for: money for the next step, errands, and the ruins of what once stood there.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        using Command = ETutorialCommand;

        struct Gift
        {
            Command For;
            ECurrency Currency;
            int Count;
        };

        // clang-format off
        constexpr Gift Gifts[]{
            {Command::AddGoldForDrones,         ECurrency::Gold,    3000},
            {Command::AddCrystallsForRadar,     ECurrency::Crystal, 20},
            {Command::AddCrystallsForDelivery,  ECurrency::Crystal, 20},
            {Command::AddCrystallsForHarvester, ECurrency::Crystal, 20},
            {Command::CraftBuy,                 ECurrency::Crystal, 20},
        };
        // clang-format on

        // What makes people loyal.
        const std::vector Help{ETask::T10HelpToCitizen, ETask::T10KillMobs, ETask::T10Gold};

        bool TryNoteGift(Request& request, Command command)
        {
            return TryNoteGift(request, ToNumber(command));
        }

        void GiveMoney(Request& request, const Gift& gift)
        {
            if (!TryNoteGift(request, gift.For))
                return;
            request.Player().AddMoney(gift.Currency, gift.Count, ECurrencySource::Tutor);
            SendCurrencies(request);
        }

        // More of what is in his hand, so many that they can be merged with it. Where it is better than rare, plain
        // ones that can be merged with each other. And what sharpens it and opens its attack afterwards.
        Outcome GiveWeapons(Request& request)
        {
            constexpr int elements = 10;

            const auto& held = request.ReadHero().Equipment->RightWeapon;
            if (!held || held->IsKulak() || !TryNoteGift(request, Command::AddWeapons))
                return Done;
            const auto rarety = held->Rarety == ERarety::Rare ? ERarety::Rare : ERarety::Regular;
            const auto more = [&] { return held->Type()->ToWeapon(rarety, 0); };
            const int pieces = MainConstants::EquipmentObjedinitj + !held->IsSame(*more());
            for (int i = 0; i < pieces; ++i)
                request.Me().Inventory->TryAddToInventory(more(), true);
            const auto& cheapest = *BaseElementTypes::ElementsTypesList().front();
            request.Me().Inventory->TryAddToInventory(MakeRef<BaseElement>(cheapest.GetNewElement(elements)));
            SendInventory(request);
            request.Player().AddMoney(EquipmentSpecAttack::GetHardCurrency(), 1, ECurrencySource::Tutor);
            SendCurrencies(request);
            return Done;
        }

        // On the training map drones and allies are bought at the small map.
        Outcome Sell(Request& request, EOrderType goods)
        {
            constexpr int price = 100;

            if (request.ReadTerra().Location != ELocation::T0Start)
                return Denied("this is sold on the training map");
            if (!request.Player().TryBuy(ECurrency::Gold, price))
                return TooDear;
            if (goods == EOrderType::Dron)
                for (const auto kind : PlayerDrons::DronTypes)
                    request.Player().AddMoney(kind, 1, ECurrencySource::Tutor);
            else
            {
                request.Holding().Allies.AddRandomAllies(1);
                request.Send(EventCode::Allies, request.ReadHolding().Allies);
            }
            SendCurrencies(request);
            return Done;
        }

        // In their land parasites are rare.
        void GivePoison(Request& request)
        {
            constexpr int drops = 8;

            if (TryNoteGift(request, Command::T10LoyalistsStart))
                request.Send(EventCode::Collection,
                             request.Player().Collections.AddCollection(ECollection::T1Poison, drops));
        }

        // Of the kind that he has the fewest of: else those that he cannot do now would fill the list.
        void GiveHelp(Request& request)
        {
            const auto open = [&quests = request.ReadHolding().Dayliks->Dayliks](ETask kind)
            { return std::ranges::count(quests, kind, [](const auto& quest) { return quest->Id; }); };
            Quests::GiveErrand(request, *std::ranges::min_element(Help, {}, open));
        }

        Outcome Carry(Request& request, Command command)
        {
            for (const auto& gift : Gifts)
                if (gift.For == command)
                {
                    GiveMoney(request, gift);
                    return Done;
                }
            switch (command)
            {
            case Command::Skip: EndStory(request); return Done;
            case Command::AddWeapons: return GiveWeapons(request);
            case Command::TutorDaylik: ContinueStory(request); return Done;
            case Command::T10LoyalistsStart:
                GivePoison(request);
                for (const auto errand : Help)
                    Quests::GiveErrand(request, errand);
                return Done;
            case Command::T10Loyalists:
                GivePoison(request); // who was cut off when the quest began has none yet
                GiveHelp(request);   // two, or he would wait for each
                GiveHelp(request);
                return Done;
            case Command::T12Defence: Quests::GiveErrand(request, ETask::T12DefenceBuild); return Done;
            case Command::T15Outpost:
                if (request.ReadHolding().Counters.Loyalists < 1) // he needs errands that he can surely do
                {
                    GiveHelp(request);
                    return Done;
                }
                [[fallthrough]];
            case Command::T0Daylik: Quests::Draw(request); return Done;
            case Command::T0AddDron: return Sell(request, EOrderType::Dron);
            case Command::T0AddAlly: return Sell(request, EOrderType::Ally);
            default: return Done;
            }
        }

        // The express hints share some of the chapters' cases, and who leaves the story has left its map.
        Outcome RunCommand(Request& request, ETutorialCommand command)
        {
            const bool isInChapter = request.Me().Map->Exists() && request.ReadTerra().IsChapter();
            const bool isInStory = TutorialOptoinsExt::IsTutorial(request.ReadPlayer().Tutorial.TutorialStep);
            const bool isForAll = command == Command::AddWeapons || command == Command::AddGoldForDrones ||
                                  command == Command::CraftBuy || (command == Command::Skip && isInStory);
            return isInChapter || isForAll ? Carry(request, command) : Done;
        }
    }

    bool TryNoteGift(Request& request, int gift)
    {
        const int bit = 1 << gift;
        if ((request.Me().Ledger.Read().TutorGifts & bit) != 0)
            return false;
        request.Me().Ledger->TutorGifts |= bit;
        return true;
    }

    void AddTutorCommands(RequestTable& table)
    {
        table.Add<EParameterCode::BonusType>(OperationCode::TutorialCommand, EAsker::Hero, &RunCommand);
    }
}
