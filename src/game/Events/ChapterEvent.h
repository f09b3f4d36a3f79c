#pragma once

#include "runtime/events/Event.h"

namespace game {

// A chapter was completed, or looked at for the first time.
class ChapterEvent : public rt::Event {
public:
    static constexpr const char* END_CHAPTER = "END_CHAPTER";
    static constexpr const char* CHAPTER_VIEWED = "CHAPTER_VIEWED";

    ChapterEvent(std::string type, int chapterIndex) : Event(std::move(type)), mChapterIndex(chapterIndex) {}
    int chapterIndex() const { return mChapterIndex; }

private:
    int mChapterIndex;
};

} // namespace game
