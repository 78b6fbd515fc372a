/*
 * Declares the view of a single camp: its texts and pictures, the entry it shows, and the calls
 * that take it from the short form to the detailed one and back. The stored entry is what its
 * methods share; Show replaces it, and a null one stands for an empty place.
 */
#pragma once

#include <utility>

#include "client/ui/PoolInstancer.h"
#include "common/social/SocialMapPlayer.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct EventInformerController;
    struct MenuExchangeController;
    struct MenuPersonsController;
    struct MenuResourceController;
    struct MenuTrofeyController;

    // A player on the social map, in his place at the landing site.
    struct SocialMapPlayerController : Component
    {
        using MapEntry = Ref<SocialMapPlayer>;
        using Builds = std::pair<EBuilding, int>;

        // Static, so one value serves all views; Show writes it when the entry is the viewer's
        // own.
        static inline float PosCamX = 0; // where the player's own view stands

        Required<Text> PlayerName, Cp, CountCP, TextTime;
        Required<Image> ImageArms, ImageIco;
        Required<Image> Target; // fills with the progress towards the location's target
        Required<Object> IcoQuestion, Gold, Prize, Header, TargetRoot, BigCPRoot, CPRoot, UsersRoot;
        Link<EventInformerController> ChatInformer;

        FIELDS_AFTER(Component, PlayerName, Cp, CountCP, TextTime, ImageArms, ImageIco, Target, IcoQuestion, Gold,
                     Prize, Header, TargetRoot, BigCPRoot, CPRoot, UsersRoot, ChatInformer)

        PoolInstancer<Builds, Image> Bildings;
        // Null while the place is empty. IsOwn and UnShow allow for that, ShowDetals doesn't.
        MapEntry SocMapPl;
        bool IsPrize = false; // a gift from him waits for the player
        // 0 on the left means no tier picked yet, which leaves the left panel unfilled; the right
        // one begins with tier 1.
        int SelectLeftTayer = 0, SelectRightTayer = 1;
        // Null until the first ShowDetals has handed the panels over.
        Link<MenuResourceController> MenuResLeft, MenuResRight;

        void Show(const MapEntry& player);
        void ShowDetals(MenuTrofeyController& trofeys, MenuResourceController& left, MenuResourceController& right,
                        MenuExchangeController& exchange, MenuPersonsController& persons, int count);
        void ShowResourceExchange(MenuResourceController& left, MenuResourceController& right);
        void UpdateSelectTayer(int left, int right);
        void UnShow();
        void ShowChatMessagesPlayers();
        void UnShowChatMessagesPlayers();

        bool IsOwn() const;

    private:
        void ShowGift();
        void ShowTarget();
    };
}
