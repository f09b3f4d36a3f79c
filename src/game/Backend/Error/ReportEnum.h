/*
 * Holds the query strings of the diagnostic reports, which Reporter appends to its address after
 * the username and version. Each numbered place is replaced by the value at that index, already
 * percent-encoded, so callers pass plain text in the order of the numbers.
 */
#pragma once

#include <string_view>

namespace game {

// The diagnostic reports, each with places for its values.
struct ReportEnum {
    // The keys are sent exactly as spelled here, "precent" included, so a changed spelling changes
    // what the report server receives.
    static constexpr std::string_view STEP = "report=step&num={0}&precent={1}";
    static constexpr std::string_view LOAD_TIMER = "report=timer&min={0}";
    static constexpr std::string_view FILE_REQUEST = "report=request&filename={0}";
    static constexpr std::string_view FILE_RECEIVED = "report=received&filename={0}";
    static constexpr std::string_view FILE_NOT_RECEIVED = "report=notreceived&filename={0}&reason={1}";
    // Without places the caller can leave out the values, whose default in Reporter is an empty
    // list.
    static constexpr std::string_view REPORT_COMPLETE = "report=complete";
    static constexpr std::string_view STAGE_3D_INIT = "report=stage3dinit";
    static constexpr std::string_view EXCEPTION = "report=exception&msg={0}";
    static constexpr std::string_view CREDENTIAL_DIFFERENT =
        "report=differtent_cred&attempt={0}&username1={1}&username2={2}";
    static constexpr std::string_view CREDENTIAL_UPDATED = "report=cred_update_from_secod&username={0}";
    static constexpr std::string_view PACKAGE_STARTED_DOWNLOAD = "report=pack_start";
    static constexpr std::string_view PACKAGE_DOWNLOADED = "report=pack_download&packname={0}&packsize={1}";
    static constexpr std::string_view PACKAGE_END_DOWNLOAD = "report=pack_end_download";
    static constexpr std::string_view AD_STARTED = "report=ad_started&name={0}";
    static constexpr std::string_view AD_ENDED = "report=ad_ended&name={0}";
    static constexpr std::string_view AD_REWARDED = "report=ad_rewarded&name={0}";
    static constexpr std::string_view CACHE_RELOCATE_START = "report=cache_relocate_start";
    static constexpr std::string_view CACHE_RELOCATE_END = "report=cache_relocate_end";
    // The value belongs to the report key itself: for "x" this sends "report=cache_delete=x".
    static constexpr std::string_view CACHE_DELETE_FILE = "report=cache_delete={0}";
};

} // namespace game
