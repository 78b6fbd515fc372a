/*
 * Fills the empty children of its object with chests and keeps their open state in a saved
 * SaveList. OnWake fixes the key and creates the chests, OnEnable then reads the record and opens
 * the chests it lists, and OnDisable writes the state back.
 */
#include "client/base/chests/ChestsLoadController.h"

#include "base/Records.h"
#include "client/base/chests/BoxController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/player/SaveList.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/util/Saver.h"

namespace Trelvane::Client
{
    RECORDS(ChestsLoadController)

    void ChestsLoadController::OnWake()
    {
        // Without a player or a saver the key stays empty, and LoadState and SaveState then do
        // nothing.
        if (PlayerModel::I && Saver::I)
            saveKey_ = PlayerModel::I->Player->CurrentTerra + "_Box";
        for (const auto& place : GetObject().Children())
            if (place->ChildCount() == 0)
                Boxes.emplace_back(PrefabExt::Instantiate<BoxController>(EEnviroment::BoxChest, place.get()));
    }

    void ChestsLoadController::LoadState()
    {
        const auto saved = saveKey_.empty() ? std::nullopt : Saver::I->Load<SaveList>(saveKey_);
        if (!saved)
            return;
        for (const auto& box : Boxes)
            if (box && saved->List.TryGet(box->ToStringSaveName()))
                box->OpenWithoutEffect();
    }

    // All holders of a map share one record, so each only adds to it.
    void ChestsLoadController::SaveState() const
    {
        const SaveList open(Boxes);
        if (open.List.empty() || saveKey_.empty() || !Saver::I)
            return;
        auto all = Saver::I->Load<SaveList>(saveKey_).value_or(SaveList());
        // Names written by other holders stay as they are; only the names of this holder are
        // overwritten.
        for (const auto& [name, isOpen] : open.List)
            all.List[name] = isOpen;
        Saver::I->Save(saveKey_, all);
    }
}
