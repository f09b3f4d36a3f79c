#pragma once

#include "runtime/CommandLine.h"

// What the game can be told, on the command line or in its settings file.
inline const rt::CommandLineOption OPTIONS[] = {
    {"device", "NAME", "google (tablet), googleHD (large screen), googlephone, amazon or amazonHD"},
    {"screenWidth screenHeight", "N", "plays in a window of this size"},
    {"fullscreen", "[false]", "fills the screen, as it does without a size"},
    {"sound", "[false]", "whether it is heard"},
    {"openLinks", "[false]", "whether links open the browser"},
    {"server", "ADDRESS", "of the game's server (http://127.0.0.1:8080)"},
    {"storage", "DIR", "for all that it keeps; else in ~/.local/share and ~/.cache"},
    {"package", "DIR", "the files that ship with it; else those beside this program"},
    {"os", "NAME", "of the system that it reports"},
    {"debug", "[false]", "lets the configuration's switches for developers count"},
    {"service.*", "MODE", "how this platform service answers: accept, refuse, silent, disabled or unsupported"},
    {"rewardLetters", "TABLE", "with which rewards are signed; the server needs the same"},
    {"settingsKey passwordSalt appParamsOffset", "VALUE", "with which it enciphers what it keeps and sends"},
    {"accessKeyDigest testPassword", "VALUE", "what developers get in with; the first is the MD5 of their \"bdak\""},
    {"billingKey billingKeyDE bundleId canvasPage partnerName", "VALUE", "of a published game, at stores"},
    {"trackerAdvertiserId trackerConversionKey conversionEndpoint conversionId conversionLabel", "VALUE",
     "of a published game, where installs are counted"},
    {"platform refererId refererUserId networkId campaign request_ids nan_pid bdak", "VALUE",
     "what the link that started the game has told"},
};
