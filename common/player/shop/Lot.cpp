/*
 * Keeps the state of an auction lot. Put starts a sale, StartVidacha reserves the lot for a while,
 * and the Try functions refuse a change by returning false.
 */
#include "common/player/shop/Lot.h"

#include <stdexcept>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/player/Times.h"

namespace Trelvane::Common
{
    RECORDS(Lot)

    namespace
    {
        constexpr int VidachaSeconds = 600;
        constexpr int SpecialVidachaSeconds = 1800;
    }

    bool Lot::Put(Ref<IEntity> equipment, const std::string& owner, int price)
    {
        // Both refusals come before the other fields are touched, so a failed Put leaves the lot
        // as it was.
        if (owner.empty())
            throw std::invalid_argument("owner is not assigned!");
        if (!TryChangePrice(price))
            return false;
        Pokazi = 0;
        Entity = std::move(equipment);
        PublishDateTime = Times::Now;
        NewId();
        OwnerId = owner;
        State = ELotState::Normal;
        return true;
    }

    void Lot::StartVidacha(bool Spec)
    {
        VidachaTime = Times::After(Spec ? SpecialVidachaSeconds : VidachaSeconds);
        State = ELotState::InVidacha;
    }

    bool Lot::IsInVidacha() const
    {
        // Goes by the clock alone: State stays InVidacha after the time has run out, until
        // something else sets it.
        return Times::Now < VidachaTime;
    }

    bool Lot::TryChangePrice(int newPrice)
    {
        if (newPrice < 1)
            return false;
        Price = newPrice;
        return true;
    }

    bool Lot::TryChangeState(ELotState newState)
    {
        // Buyed is final, though setting Buyed once more still succeeds.
        if (State == ELotState::Buyed && newState != State)
            return false;
        State = newState;
        return true;
    }

    std::string Lot::ToString() const
    {
        // IEntity is polymorphic, so typeid yields the actual type of the goods. A lot without
        // goods prints no name.
        const auto* record = Entity ? Record::Find(typeid(*Entity)) : nullptr;
        return fmt::format("name:{0}; item id:{1}; price:{2}; owner:{3}: publish datetime:{4}",
                           record ? record->ShortName() : "", _id, Price, OwnerId, PublishDateTime);
    }
}
