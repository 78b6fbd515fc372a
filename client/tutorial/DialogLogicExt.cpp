#include "client/tutorial/DialogLogicExt.h"

#include "client/base/chests/BoxController.h"
#include "client/core/PlayerModel.h"
#include "client/toolkit/Log.h"
#include "common/player/Player.h"

namespace Trelvane::Client
{
    DialogLogicExt& DialogLogicExt::I()
    {
        static DialogLogicExt instance;
        return instance;
    }

    DialogLogicExt::DialogLogicExt() : DialogLogic(MakeRef<Common::DialogLogic>())
    {
        Common::DialogLogic::ExternalCondition = [this](const auto& c) { return DialogExternalCondition(c); };
        Common::DialogLogic::ExternalEffect = [this](auto& dialog, const auto& e) { DialogExternalEffect(dialog, e); };
    }

    void DialogLogicExt::InitDialogParametrs()
    {
        if (PlayerModel::I && PlayerModel::I->Character)
            DialogLogic->Init(PlayerModel::Params, PlayerModel::I->Character);
    }

    void DialogLogicExt::AddEffect(const DialogEffect& effect)
    {
        Effects.push_back(effect);
        NeedLastShowForEffect = true;
        OnEffect(effect);
    }

    // DETOUR: the conditions and effects of the world come with the chapters; chests open already.
    bool DialogLogicExt::DialogExternalCondition(const DialogParamParser<EDialogCondition>&)
    {
        return false;
    }

    void DialogLogicExt::DialogExternalEffect(Common::DialogLogic& dialog, const DialogParamParser<EDialogEffect>& e)
    {
        if (e.Type == EDialogEffect::Trait || e.Type == EDialogEffect::Trast || e.Type == EDialogEffect::Rnd)
            return; // the server tells their results
        if (e.Type == EDialogEffect::OpenBox)
        {
            if (auto* box = dynamic_cast<BoxController*>(UsedObject.Get()))
                box->Open();
            else
                Log::Error("No Box", EColor::Dialog);
        }
        if (const auto result = dialog.ExternalEffectTest(e))
            AddEffect(*result);
    }
}
