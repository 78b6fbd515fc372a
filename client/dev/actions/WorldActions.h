#pragma once

#include <vector>

#include "base/Ref.h"
#include "client/dev/console/Rows.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    struct BaseTerra;
    struct Building;
}

namespace Trelvane::Platform
{
    class Object;
}

// What the console does to the screen, the view of the world and the base.
namespace Trelvane::Client::Console
{
    // ---- the view ----

    void GoodLook();
    void SwichShow(Object& root);    // all that is seen below it: the opposite of the first
    void ToGray(Object& root);       // each with a material of its own
    void ToGrayShared(Object& root); // all with one
    Rows AddHitInfoButtons();        // the kinds of texts over things
    Vector3 GetRandonPosition();

    // ---- the interface ----

    void HideUIClick();
    void HideAllUIClick(); // this console too; Escape brings all of it back
    void ButtonsOn();      // every button of the scene reacts
    void ShowReporter();   // the log
    void ChangeProfile();
    void SetSound();
    void Set2K(); // pixels that the game draws
    void SetHDTV();
    void SetFullHD();

    // ---- the base ----

    BaseTerra& ShownMap(); // throws when there is none
    void CaptureTerra();
    std::vector<Ref<Building>> GetTitans(); // the player's transport ships
    void SpeedShip();                       // the first of them, by three hours
    void SaveBuildingTemplate(bool all);    // all of this cell, or what was landed since the console knows of it

    // ---- checks ----

    void InitTests(); // buildings without a view or a unit are logged
    void LoadTest();  // how long some texts and pictures take
}
