#pragma once

#include <string>

#include "client/terrain/triggers/TerraTriggerController.h"

namespace Trelvane::Client
{
    // A glowing column of a terra, or one that a broken column has bared.
    struct TerraCrystall final : TerraTriggerController
    {
        FIELDS_AFTER(TerraTriggerController)

        static void IstantiateCrystall(const Object& column);
        static Object* ReplaceByCrystall(const Object& column, Vector3 position, const std::string& name);
        void InitCrystall();
        void DropCrystall();

        ETerraActiveElement TriggerGroup() const override { return ETerraActiveElement::Once; }
        void TakeCollection(const Transform& taker) override;
        void OnStart() override;
    };
}
