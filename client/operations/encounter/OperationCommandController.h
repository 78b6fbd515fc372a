#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ECurrency : int;
    struct OperationPath;
    struct PartyUserResult;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    // Sends a party to the next point: the player's own, or for a price that of somebody of a lower rank.
    struct OperationCommandController : Component
    {
        Required<Platform::Button> Button;
        Required<Image> EnImage; // where to
        Required<Text> InfoText, PriceText;
        Required<Image> PriceImage;

        FIELDS_AFTER(Component, Button, EnImage, InfoText, PriceText, PriceImage)

        void Show(const Ref<PlayerOperation>& operation, const Ref<PartyUserResult>& user, const OperationPath& path);

    private:
        void GiveOrder(const Ref<PlayerOperation>& operation, const Ref<PartyUserResult>& user,
                       const OperationPath& path);
        void ShowOffer(const PlayerOperation& operation, const PartyUserResult& user, const OperationPath& path);
        void ShowPrice(ECurrency currency, int price);
        void ShowFree(const std::string& info, bool isOpen);

        Ref<PartyUserResult> shown_;
    };
}
