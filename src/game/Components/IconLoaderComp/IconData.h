#pragma once

#include <string>

namespace game {

class IQuest;
class IQuestGoal;
class ItemData;
class NeighbourData;

// Holders of the names of pictures that belong to no record.
struct ChapterImageData {
    std::string chapterImage;
};
struct NarratorItemData {
    std::string narrator;
};

// A picture that windows show: where it comes from and how it lies in its container.
struct IconData {
    enum class Fit {
        own,     // the picture's own size
        shrunk,  // fits the container; small ones keep their size
        enlarged // fits the container
    };

    IconData(const ItemData* item); // of any kind; null: no picture at all
    IconData(const IQuest* quest);
    IconData(const IQuestGoal* goal);
    IconData(const ChapterImageData& picture);
    IconData(const NarratorItemData& narrator);
    IconData(const NeighbourData& neighbour);

    static IconData secondaryQuestIcon(const IQuest& quest);
    static IconData chapterIcon(const std::string& name);
    static IconData mapThumb(const std::string& room);

    bool empty() const { return path.empty() && special.empty(); }

    std::string path;    // on the content network
    std::string special; // or the id of an item that the reward clip draws
    Fit fit = Fit::own;
    bool centred = false;
    bool replacesAll = false; // what else the container holds

private:
    IconData(std::string path_, Fit fit_) : path(std::move(path_)), fit(fit_) {}
    static IconData instead(std::string path);
};

} // namespace game
