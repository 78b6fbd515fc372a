/*
 * Works out one number for a badge and shows it, or hides the badge when the number is below 1. On
 * enabling, FollowAll subscribes to the events that can change the number of this Type, then
 * OnUpdate counts once, since events only report later changes. Each event leads back to OnUpdate,
 * which asks CountNow for a fresh count from PlayerModel and ChatSaver and hands it to Show. Kinds
 * named in HasOwnNumber skip the counting, and their number comes in through Show or Add. A new
 * kind therefore needs an entry in both switches, or one in HasOwnNumber.
 */
#include "client/chat/EventInformerController.h"

#include <algorithm>

#include "base/Records.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/shop/ItemDescription.h"
#include "common/player/shop/ShopItems.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/EMessageType.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/holding/EOrderType.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/ProfileLookups.h"

namespace Trelvane::Client
{
    RECORDS(EventInformerController)

    namespace
    {
        using enum EEventInformer;

        int Size(const auto& list)
        {
            return static_cast<int>(list.size());
        }

        int UntakenDayliks()
        {
            const auto& dayliks = PlayerModel::I->TerraPlayer->Dayliks;
            // The list can be absent, which counts as 0, and can hold empty entries, which are
            // skipped before IsTaked is asked.
            return dayliks ? static_cast<int>(std::ranges::count_if(dayliks->Dayliks, [](const auto& daylik)
                                                                    { return daylik && !daylik->IsTaked(); }))
                           : 0;
        }

        int CompletedGoals()
        {
            const auto& goals = PlayerModel::I->TerraPlayer->Goals;
            return goals ? static_cast<int>(std::ranges::count_if(goals->Goals, [](const auto& goal)
                                                                  { return goal->State == EDaylikState::Completed; }))
                         : 0;
        }

        int DayBonuses()
        {
            return Size(PlayerModel::I->Player->CurrenciesNds.DayBonuses);
        }

        // Entries in a state other than Friend are left out although they stand in the same list.
        // With a friend who has 3 unread messages and another entry in a different state who has
        // 2, the sum is 3.
        int UnreadOf(const auto& friends)
        {
            int sum = 0;
            for (const auto& known : friends)
                if (known->State == EFriendState::Friend)
                    sum += ChatSaver::I().UnreadCount(known->Id);
            return sum;
        }

        // A neighbour who is a friend counts there.
        int UnreadOfNeighbours()
        {
            const auto& circle = PlayerModel::I->Friends;
            int sum = 0;
            for (const auto& id : circle.Sosedy)
                if (FriendListExt::GetFriendState(circle.Friends, id) != EFriendState::Friend)
                    sum += ChatSaver::I().UnreadCount(id);
            return sum;
        }

        int UnreadOfPublicChats()
        {
            int sum = 0;
            // The id of each room is derived from the player as he is now, so after a change of
            // room the count follows the new one.
            for (const auto type :
                 {EMessageType::World, EMessageType::Location, EMessageType::Brigada, EMessageType::Sosedy})
                sum += ChatSaver::I().UnreadCount(EnumsExtensions::GetReciver(type, *PlayerModel::I->Player));
            return sum;
        }

        // The offer of the first days is over.
        int StarterPackNumber()
        {
            const auto& player = *PlayerModel::I->Player;
            return player.Rating.Days.Value >= player.GetFeatureValue(EShopItem::StarterPack);
        }

        int RunningEssentials()
        {
            const auto isRunning = [](const PlayerFeature& feature)
            {
                // Both ends are excluded: with Time 100 and Value 200 the feature counts at 150,
                // but neither at 100 nor at 200. The time is tested first, so the shop is searched
                // only for features that are running.
                if (feature.Time >= Times::Now || Times::Now >= feature.Value)
                    return false;
                // A feature without a shop item, or with one sold on another screen, is not
                // counted.
                const auto item = ShopItems::GetShopItem(feature.Type);
                return item && item->Shop == ESubScreen::ShopEssentials;
            };
            return static_cast<int>(std::ranges::count_if(PlayerModel::I->Player->Features.Features, isRunning));
        }

        int FinishedOrders()
        {
            const auto& slots = PlayerModel::I->TerraPlayer->Slots.Slots;
            // A slot may be empty or have no order, and both are tested before IsFinished is
            // asked.
            return static_cast<int>(std::ranges::count_if(
                slots, [](const auto& slot) { return slot && slot->Order && slot->Order->IsFinished(); }));
        }
    }

    void EventInformerController::OnWake()
    {
        if (!InfoImage)
            InfoImage = GetComponent<Image>();
    }

    void EventInformerController::OnEnable()
    {
        // Without the model or the server there is nothing to follow or count, so the badge stays
        // as it is until it is enabled again.
        if (!PlayerModel::I || !ServerController::Game)
            return;
        FollowAll();
        OnUpdate();
        if (Type == Delivery) // nobody tells when an order is ready
            Repeat(1, 1, [this] { OnUpdate(); });
    }

    // The arguments of the event are dropped, because OnUpdate counts from scratch. An event that
    // comes twice therefore cannot make the number drift, as adding up differences would.
    template <class... Args>
    void EventInformerController::Follow(Event<Args...>& event)
    {
        Listen(event, [this](Args...) { OnUpdate(); });
    }

    void EventInformerController::FollowAll()
    {
        auto& game = *ServerController::Game;
        switch (Type)
        {
        // Achiver is the sum of the goals, the dayliks and the day bonuses, so it needs the events
        // of all three. The two narrower kinds share the list and at worst recount without a
        // change.
        case Achiver:
        case AchiverGoals:
        case AchiverDayliks:
            Follow(game.OnUpdateDaylik);
            Follow(game.OnUpdateDayliks);
            Follow(game.OnUpdateGoals);
            Follow(game.OnCurrencyNds);
            break;
        case AchiverProgress: Follow(game.OnCurrencyNds); break;
        case Progress:
        case CapsulePoint:
        case Build: Follow(game.OnUpdateCounters); break;
        case Lootboxes: Follow(game.OnUpdateLootboxes); break;
        case Operations: Follow(game.OnDayReport); break;
        case MainTarget: Follow(game.OnUpdateTargets); break;
        case SlotDelivery:
        case SlotMelt:
        case Delivery: Follow(game.OnUpdateSlots); break;
        case StarterPack:
        case Shop: Follow(PlayerModel::I->OnUpdatePlayerFeatures); break;
        // These follow no event. ShopEssentions is counted on enabling and again only when
        // somebody calls OnUpdate.
        case None:
        case ChatItem:
        case AchiverTargets:
        case ShopEssentions: break;
        // The remaining kinds are those of the chat. Some of them have their own number, and for
        // these OnUpdate returns at once.
        default: Follow(GameEvents::OnUnreadMessages);
        }
    }

    // Its owner knows it.
    bool EventInformerController::HasOwnNumber() const
    {
        return Type == ChatItem || Type == ChatPersonages || Type == ChatRating || Type == ChatPeople ||
               Type == ChatNoFriends || Type == System;
    }

    void EventInformerController::OnUpdate()
    {
        // Leaving before the count keeps the number that the owner has set. Otherwise an event
        // would replace it with the dash below.
        if (HasOwnNumber())
            return;
        // A count of 0 is still a value here and hides the badge; only a kind without a rule goes
        // on to the dash and the log.
        if (const auto count = CountNow())
            return Show(*count);
        if (InfoText)
            InfoText->Content = "-";
        Log::Error("No EventInformer: " + NameOf(Type));
    }

    // The model, its Player and its TerraPlayer are dereferenced before the switch, so all three
    // must exist even for a kind that returns a plain 0.
    std::optional<int> EventInformerController::CountNow() const
    {
        auto& model = *PlayerModel::I;
        auto& player = *model.Player;
        const auto& holding = *model.TerraPlayer;
        switch (Type)
        {
        // These have nothing to count, but returning 0 instead of no value keeps the badge hidden
        // and the log quiet.
        case Chat:
        case AchiverTargets:
        case ChatCommunication: return 0;
        // With 2 untaken dayliks, 1 completed goal and 3 day bonuses the badge shows 6.
        case Achiver: return UntakenDayliks() + CompletedGoals() + DayBonuses();
        case AchiverProgress: return DayBonuses();
        case AchiverGoals: return CompletedGoals();
        case AchiverDayliks: return UntakenDayliks();
        case Progress: return holding.Counters.Loyalists;
        case Lootboxes: return player.LootboxesOpen;
        case Operations: return player.Rating.IsCanOperations();
        case ChatFavorites: return UnreadOf(model.Friends.Favorits);
        case ChatFriends: return UnreadOf(model.Friends.Friends);
        case ChatSosedy: return UnreadOfNeighbours();
        // This is the number of entries in the returned list, while the other chat kinds add up
        // unread counts.
        case ChatSpam: return Size(ChatSaver::I().GetNoFreandsMessages());
        case ChatPublick: return UnreadOfPublicChats();
        case MainTarget: return holding.Targets ? holding.Targets->GetTargetBonusesOpenCount(player) : 0;
        case SlotDelivery: return model.GetFreeSlotsCount(ESlot::Delivery);
        case SlotMelt: return model.GetFreeSlotsCount(ESlot::Melt);
        case CapsulePoint:
        case Build: return holding.Counters.AdditionCapsulesPoints;
        case StarterPack: return StarterPackNumber();
        case Shop: return StarterPackNumber() + RunningEssentials();
        case Delivery: return FinishedOrders();
        case ShopEssentions: return RunningEssentials();
        default: return std::nullopt;
        }
    }

    void EventInformerController::Show(int count)
    {
        // Show can be called from outside before OnWake has run, so the image is looked up here as
        // well.
        if (!InfoImage)
            InfoImage = GetComponent<Image>();
        // The number is kept as given, also below 1, because Add builds on it: from 3, Add(-3)
        // gives 0 and hides the badge, and a later Add(2) shows 2.
        Count = count;
        // Only the image is switched off, not the object, so the component stays enabled and goes
        // on following its events.
        if (InfoImage)
            InfoImage->SetEnabled(count > 0);
        if (InfoText)
            InfoText->Content = count > 0 ? std::to_string(count) : "";
    }

    // A flash that runs once and rests on its last picture.
    void EventInformerController::Animate()
    {
        auto* flash = GetComponent<SimpleAnimator>();
        // The animator is added and set up on the first call alone. Later calls find it on the
        // object and just play it again.
        if (!flash)
        {
            flash = &GetObject().AddComponent<SimpleAnimator>();
            flash->Fps = 24;
            flash->Target = InfoImage;
            flash->SetPath("Craft/Animations/ThreeLine/GreenHummer");
        }
        flash->Play();
    }
}
