/*
 * Makes the model of a held weapon act as the item it shows. OnWake copies the model's own links
 * into the inherited fields. SetBaseWeapon then keeps the item, shows the ornaments of its rarity
 * and takes stance, hands, attack and shot from its type; an item without a type changes only the
 * first two.
 */
#include "client/battle/turrets/weapons/xCombatController.h"

#include "base/Records.h"
#include "client/battle/turrets/weapons/WeaponShot.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(xCombatController)

    namespace
    {
        // The corner of its shapes that lies farthest from the grip: the mouth of a barrel, the point of a blade.
        Vector3 TipOf(const Component& weapon)
        {
            // Starts at the grip and stays there if there are no meshes.
            Vector3 tip;
            for (const auto* part : weapon.GetComponentsBelow<MeshRenderer>(true))
                if (part->Mesh)
                    for (const auto& vertex : part->Mesh->Points)
                        if (const auto point = weapon.GetTransform().ToLocal(part->GetTransform().ToWorld(vertex));
                            point.SqrLength() > tip.SqrLength())
                            tip = point;
            return tip;
        }
    }

    void xCombatController::OnWake()
    {
        WeaponParameters::OnWake();
        FireOuts = {FireOut};
        LeftHand = LeftHandle;
        RightHand = RightHandle;
    }

    void xCombatController::SetBaseWeapon(const Ref<BaseWeapon>& weapon)
    {
        baseWeapon_ = weapon;
        GetObject().Walk(true, [&](Object& part) { ShowOrnament(part, weapon->Rarety); });
        const auto* type = weapon->Type();
        if (!type)
            return;
        FireOuts = {FireOut};
        // Only a muzzle still at its origin is moved, so one placed by hand keeps its position.
        if (FireOut->GetTransform().LocalPosition() == Vector3::Zero)
            FireOut->GetTransform().SetLocalPosition(TipOf(*this));
        BattleType = type->BattleType;
        WeaponHands = type->WeaponHands;
        const auto shot = WeaponShot::Of(type->Id);
        AttackType =
            shot ? type->AttackType : EAttackType::Melee; // a shield guards against its kind, and shoots nothing
        // A shot that is already set stays. This also keeps a second call from hanging the same
        // parts on again.
        if (shot && ShotType == EShot::None)
            shot->Fit(*this);
    }

    void xCombatController::ShowOrnament(Object& object, ERarety rarity)
    {
        // An Epic item shows the objects named Rare and Epic and hides the one named Legend.
        for (const auto least : {ERarety::Rare, ERarety::Epic, ERarety::Legend})
            if (object.Name == NameOf(least))
                object.SetActive(rarity >= least);
    }
}
