/*
 * Three independent helpers for scenes: one switches its object on after a delay, one sets up an
 * enemy's brain on waking, and one enters its object in a shared table by word.
 */
#include "client/tutorial/scene/SceneHelpers.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/toolkit/Log.h"
#include "common/terra/MobTypeList.h"

namespace Trelvane::Client
{
    RECORDS(ActivatorController, BrutosController, QuestTag)
    RESETS(Run, QuestTag::Tags)

    void ActivatorController::OnStart()
    {
        SetActive(false);
        Dock::SetDelay(this, static_cast<float>(Delay), [this] { SetActive(true); });
    }

    // Needs an EnemyProfile on the same object, as it is used without a test. A miniboss gets
    // force 2, others 0.
    void BrutosController::OnWake()
    {
        constexpr int minibossForce = 2;

        auto& brain = *GetComponent<EnemyProfile>();
        brain.InitEnemy(MobTypeList::GetMobType(Id), Miniboss ? minibossForce : 0, Fraction);
        brain.SetMoveType(MoveType, nullptr);
    }

    void QuestTag::OnWake()
    {
        // Without a word the object stays out of Tags, so GetTags cannot find it.
        if (Tag.empty())
            return Log::Error(Name() + " Tag == null ", EColor::Dialog);
        Tags[Tag].emplace_back(this);
    }

    // Null means that no object ever woke with this word; if all of them have gone since, the list
    // is there but empty. Dead links are dropped only here, at the lookup.
    const std::vector<Link<QuestTag>>* QuestTag::GetTags(std::string_view questTag)
    {
        const auto known = Tags.find(questTag);
        if (known == Tags.end())
            return nullptr;
        RemoveDead(known->second);
        return &known->second;
    }
}
