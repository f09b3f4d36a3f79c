#pragma once

#include <string>
#include <string_view>

namespace game {

class NeighbourData;

// Where the assets of named things are on the content network, in the variant for this class
// of device. The paths are relative to the network's address.
class URLTranslator {
public:
    // What this class of device's textures have at the end of their names.
    static std::string textureFormat();

    static std::string getItemURL(const std::string& category, const std::string& clipName);

    // A room object's clip, and its pictures: `index` of one of several (-1: the only one),
    // the map of its solid pixels, or its shadow.
    static std::string getObjectURL(const std::string& room, const std::string& visualType,
                                    const std::string& direction);
    enum class ObjectBitmap { picture, shadow, collision };
    static std::string getObjectBitmapAssetURL(const std::string& room, const std::string& visualType,
                                               const std::string& direction, int index = -1,
                                               ObjectBitmap kind = ObjectBitmap::picture);
    // What such a picture's path has where the clip's has its extension.
    static std::string objectBitmapEnding(int index = -1, ObjectBitmap kind = ObjectBitmap::picture);
    static std::string getPrivateRoomBuildingURL(const std::string& visualType);

    static std::string getStaticNPCAtf(const std::string& name);
    static std::string getVantrelURL(const std::string& part);

    static std::string getChapterIconImagesURL(const std::string& image);
    // Of the chapter that is still to come.
    static constexpr const char* finalChapterIcon(std::string_view language)
    {
        return language == "DE" ? "chapter_final_Icon_DE" : "chapter_final_Icon";
    }
    static std::string getChapterImagesURL(const std::string& image);
    static std::string getMapThumbsURL(const std::string& venue);
    static std::string getMapImageURL(const std::string& district);
    static std::string getMapHologramURL(const std::string& district);
    static std::string getNeighbourNPCIconURL(const NeighbourData& neighbour);
    static std::string getQuestIconURL(const std::string& icon); // of a quest or a goal
    static std::string getHardCurrencyThumbnailURL(const std::string& thumbnail);
    static std::string getClothingThumbnailURL(const std::string& type, bool male, const std::string& itemId);
    static std::string getNarratorURL(const std::string& narrator);
    static std::string getNarratorDialogURL(const std::string& narrator);
    static std::string getPrizeURL(const std::string& prize);

    static std::string getRoomBackgroundURL(const std::string& room);
    static std::string getRoomBackgroundURL_image(const std::string& room);
    static std::string getRoomBackgroundURL_atf(const std::string& room);
    static std::string getRoomForegroundURL_atf(const std::string& room);
    static std::string getPrivateRoomTileURL(int index);
    static std::string getPrivateRoomGloomURL();

    static std::string getSplashScreenURL_image(); // in the package

    // An address outside the game, by its name in the content; empty when there is none.
    static std::string getExteralUrsl(const std::string& name);

private:
    static std::string objectPath(const std::string& room, const std::string& visualType, const std::string& direction);
};

} // namespace game
