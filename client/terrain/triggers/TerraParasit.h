#pragma once

#include <vector>

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    enum class EDay : int;
    struct TerraParasitNearest;

    // Lives in a cube and its neighbours. By day they heave, and the one on which the hero stays collapses.
    struct TerraParasit final : TerraTriggerController
    {
        static constexpr float BoomDelay = 5;

        std::vector<Link<TerraParasitNearest>> Nearests;

        FIELDS_AFTER(TerraTriggerController)

        void Boom();
        // Counts down on a block while the hero stays near its middle.
        void Threaten(Component& block, Vector3 middle, Person& person, std::function<void()> boom) const;
        static Tween StartMove(Transform& block, Vector3 rest, float range);
        static Tween StopMove(Transform& block, Vector3 rest);

        void OnPersonNear(Person& person) override;
        void OnStart() override;
        void OnDestroy() override;

    private:
        void OnDayNightChange(EDay part);

        Vector3 startPos_;
        Tween heaving_;
    };

    // A cube beside a parasite's own.
    struct TerraParasitNearest final : Component, ITerraActiveElement
    {
        Link<TerraParasit> Owner;

        FIELDS_AFTER(Component)

        void Heave(bool isDay);
        void Boom();

        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Special; }
        void OnPersonNear(Person& person) override;
        void OnWake() override;
        void OnDestroy() override;

    private:
        Vector3 startPos_;
        Tween heaving_;
        bool isBoomed_ = false;
    };
}
