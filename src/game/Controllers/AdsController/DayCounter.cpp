/*
 * Keeps a daily allowance in the player's stored data as two entries under the counter's name: the
 * day of the last change and what was left then. Reading never writes; a change goes through
 * store, which sets both entries and saves them at once. Without a limit nothing is stored.
 */
#include "game/Controllers/AdsController/DayCounter.h"

#include "game/Backend/Core.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/QWBackend.h"

#include <chrono>
#include <limits>

namespace game {
namespace {

constexpr const char* LAST_DAY = "_LAST_DAY";
constexpr const char* LEFT_TODAY = "_LEFT_TODAY";

// Day, month counted from 0, year. By the server's time, since the server counts too.
std::string today()
{
    using namespace std::chrono;
    const sys_time<duration<double, std::milli>> now{
        duration<double, std::milli>(Core::quests()->getCurrentServerTime())};
    // Months are counted from 0, so 5 March 2024 becomes "5/2/2024". The text is only compared for
    // equality.
    const year_month_day date{floor<days>(now)};
    return std::to_string(unsigned(date.day())) + "/" + std::to_string(unsigned(date.month()) - 1) + "/" +
           std::to_string(int(date.year()));
}

} // namespace

double DayCounter::left() const
{
    if (!mLimit) return std::numeric_limits<double>::max();
    const rt::Json& data = QWBackend::userStorage()->userData();
    // Nothing has to clear the counter at midnight: an entry from another day is ignored and the
    // full limit counts. With a limit of 5, the first decrease of a new day therefore stores 4.
    return data[mName + LAST_DAY].asText() == today() ? data[mName + LEFT_TODAY].asNumber(*mLimit) : *mLimit;
}

void DayCounter::decrease()
{
    if (mLimit) store(left() - 1);
}

void DayCounter::reset()
{
    if (mLimit) store(*mLimit);
}

void DayCounter::store(double left) const
{
    UserStorage& storage = *QWBackend::userStorage();
    storage.userData().set(mName + LEFT_TODAY, left);
    storage.userData().set(mName + LAST_DAY, today());
    storage.saveUserData();
}

} // namespace game
