/*
 * Shows one visual effect of a buff and arranges its end. EffectPos decides whether it is placed
 * freely or tied to the caster, his weapon or the target. A buff with IBuffCollback ends the
 * effect on its removal, and a delayed check covers a buff that is not among the target's buffs
 * when Timer runs out.
 */
#include "client/battle/buffs/BuffEffectContainer.h"

#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/looks/PrefabExt.h"

namespace Trelvane::Client
{
    namespace
    {
        // Passed as the duration of effects that are not to end by themselves; the callback or the
        // check below destroys them.
        constexpr float Lasting = 0;

        Object* At(Object* effect, Vector3 position)
        {
            if (effect)
                effect->GetTransform().SetPosition(position);
            return effect;
        }
    }

    void BuffEffectContainer::ShowEffect(Person& person, IBuff& buf, Person& targetPerson, EHand hand, float time)
    {
        // A duration already set in the container wins over the one passed in.
        if (Timer == 0)
            Timer = time;
        if (VisualEffect == EVisualEffect::None)
            VisualEffect = EVisualEffect::BuffEffect;
        // The left hand counts only if it holds a weapon. Without any weapon the person himself is
        // the anchor.
        const auto* weapon = person.GetWeapon(person.HasLeftWeapon() ? hand : EHand::Right);
        auto& anchor = weapon ? weapon->EndOfRazor() : person.GetObject();
        const auto rotation = person.GetTransform().Rotation();
        const auto on = [this](Object& parent, float seconds)
        { return PrefabExt::Instantiate(VisualEffect, &parent, seconds); };

        Link<Object> effect;
        switch (EffectPos)
        {
        case EeffectPos::No: return;
        case EeffectPos::Weapon:
            effect = PrefabExt::ShowEffect(VisualEffect, anchor.GetTransform().Position(), rotation, Timer);
            break;
        case EeffectPos::CenterNoParent:
            effect = PrefabExt::ShowEffect(VisualEffect, person.GetCenter(), rotation, Timer);
            break;
        case EeffectPos::PersistentLegs: effect = on(person.GetObject(), Lasting); break;
        case EeffectPos::PersistentBody: effect = At(on(person.GetObject(), Lasting), person.GetCenter()); break;
        case EeffectPos::Enemy: effect = At(on(targetPerson.GetObject(), Lasting), targetPerson.GetCenter()); break;
        case EeffectPos::PersistentWeapon: effect = on(anchor, Lasting); break;
        case EeffectPos::WeaponParent: effect = on(anchor, Timer); break;
        // Any other place, such as Legs or Body, ties the effect to the caster for Timer seconds.
        default: effect = on(person.GetObject(), Timer);
        }
        if (!effect)
            return;

        auto* ending = dynamic_cast<IBuffCollback*>(&buf);
        if (!ending)
        {
            effect->Destroy(Timer);
            return Log::Error("ShowEffect баф " + ComponentClass::NameOf(typeid(buf)) +
                              " надо реализовать IBuffCollback");
        }
        ending->OnRemoveCollback.Add(effect, [shown = effect.Get()] { shown->Destroy(); });

        // A buff that acts at once, or was refused, is never removed: its lasting effects end as the timed ones do.
        FrameLoop::Hub().Delay(
            Timer, Lifetime(effect).Guard(
                       [shown = effect.Get(), buff = buf.weak_from_this(), carrier = Link<Person>(&targetPerson)]
                       {
                           // Held weakly, so that waiting does not keep the buff alive. If the
                           // target still carries it, the effect stays until the removal callback.
                           const auto kept = buff.lock();
                           if (!kept || !carrier ||
                               std::ranges::find(carrier->Buffs(), kept, &PersonBuff::Buff) == carrier->Buffs().end())
                               shown->Destroy();
                       }));
    }
}
