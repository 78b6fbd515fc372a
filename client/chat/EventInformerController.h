#pragma once

#include <optional>

#include "base/Enum.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // What a badge counts.
    ENUM(EEventInformer, int, None, Chat = 8, Achiver, Progress, Lootboxes, Operations, ChatItem, AchiverProgress,
         AchiverTargets, AchiverGoals, AchiverDayliks, ChatPersonages, ChatRating, ChatFavorites, ChatPeople,
         ChatFriends, ChatSosedy, ChatCommunication, ChatNoFriends, System, ChatAll, ChatLiga, ChatLocation,
         ChatSubLocation, ChatSpam, ChatPublick, MainTarget = 100, SlotDelivery = 200, SlotMelt, CapsulePoint,
         StarterPack, Shop, Delivery, Build, ShopEssentions)

    // The small number on a button that says how much waits behind it. Most kinds count by themselves; the others are
    // told their number by who owns them.
    struct EventInformerController : Component
    {
        Link<Text> InfoText;
        Link<Image> InfoImage; // its own one when none is given
        int Count = 0;
        EEventInformer Type = EEventInformer::None;

        FIELDS_AFTER(Component, InfoText, InfoImage, Type)
        OPERATIONS(&EventInformerController::Show, &EventInformerController::Add, &EventInformerController::Animate)

        void Show(int count); // hidden below 1
        void Add(int add) { Show(Count + add); }
        void OnUpdate(); // counts anew
        void Animate();

        void OnWake() override;
        void OnEnable() override;

    private:
        bool HasOwnNumber() const;
        std::optional<int> CountNow() const; // none for a kind without a rule
        template <class... Args>
        void Follow(Event<Args...>& event);
        void FollowAll();
    };
}
