#include "client/battle/units/ShowInfoExt.h"

#include "base/Records.h"

namespace Trelvane::Client
{
auto ShowInfoExt::ShowHitInfo(const Person* /*target*/, const std::string& /*text*/) -> void { NOT_BUILT; }

auto ShowInfoExt::ShowHitInfo(const Transform* /*target*/, const std::string& /*text*/, HitInfoTypeE /*type*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto ShowInfoExt::ShowHitInfo(const Person& /*shooter*/, const Person& /*target*/, const std::string& /*text*/, HitInfoTypeE /*type*/, HitIconInfoE /*icon*/) -> void { NOT_BUILT; }

auto ShowInfoExt::ShowHitInfoIcoText(const Person& /*person*/, const std::string& /*text*/) -> void { NOT_BUILT; }

auto ShowInfoExt::ShowHitInfoDebug(const Transform& /*target*/, const std::string& /*text*/, EHitInfoFlags /*type*/) -> void { NOT_BUILT; }
}
