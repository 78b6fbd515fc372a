#pragma once

#include "base/Enum.h"
#include "base/Ref.h"
#include "common/player/IEntity.h"
#include "common/player/goods/EItemCommand.h"

namespace Trelvane::Common
{
    // On sale, handed out to a player who searches, taken back by its owner, sold.
    ENUM(ELotState, int, Normal, InVidacha, TakeBack, Buyed)

    // Something on sale at the auction.
    struct Lot : IEntity
    {
        int VidachaTime = 0; // global second until which the lot stays with the player who was shown it
        ELotState State = ELotState::Normal;
        int Pokazi = 0; // how often it was shown
        Ref<IEntity> Entity;
        int Price = 0;
        int value = 0; // a second amount, passed on to the buyer
        int PublishDateTime = 0;
        EItemCommand Action = EItemCommand::None; // what the server tells about the lot

        FIELDS_AFTER(IEntity, VidachaTime, State, Pokazi, Entity, Price, value, PublishDateTime, Action)

        // Puts something up for sale. Throws without an owner; false, and nothing changed, for a price below 1.
        bool Put(Ref<IEntity> equipment, const std::string& owner, int price);

        void StartVidacha(bool Spec);
        bool IsInVidacha() const;

        bool TryChangePrice(int newPrice);
        bool TryChangeState(ELotState newState); // false for a lot that is sold

        std::string ToString() const override;
    };
}
