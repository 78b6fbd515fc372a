#pragma once

#include "client/dev/console/Rows.h"

// The groups of the console's menu, in its order.
namespace Trelvane::Client::Console
{
    Rows Personal();    // "Велдор"
    Rows ForVideo();    // "Для видео"
    Rows Admin();       // "Админ"
    Rows Operations();  // "Операции"
    Rows Time();        // "Время"
    Rows Graphics();    // "Графика"
    Rows Animations();  // "Анимация"
    Rows Hero();        // "Герой"
    Rows Equipment();   // "Оборудование"
    Rows Goods();       // "Ресурсы"
    Rows Buildings();   // "Здания"
    Rows Characters();  // "Персонажи"
    Rows Reverses();    // "Возвратки"
    Rows Bosses();      // "Боссы"
    Rows Lands();       // "Земли"
    Rows Information(); // "Информация"
    Rows Tasks();       // "Задачи"
    Rows Craft();       // "Крафт"

    // Columns of "Админ" with a file of their own.
    Rows Miscellany(); // "Прочее"
    Rows Trials();     // "Test"
}
