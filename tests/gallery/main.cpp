// Shows every symbol and every control on each class of screen, and leaves the pictures to be looked at.
#include "Gallery.h"

#include <iostream>

// Gives 0 only if no device reported a fault, so a build can tell from the exit code. The pictures
// are written either way.
int main()
{
    bool fits = true;
    // The first entry names its type, from which the list's type is deduced for the others.
    for (const gallery::Device device : {gallery::Device{"google", 1024, 768},
                                         {"googleHD", 1600, 900},
                                         {"googlephone", 1136, 640},
                                         {"googlephone", 800, 480},
                                         {"googlephone", 2400, 1080}}) {
        // The size belongs in the name because three devices are called googlephone.
        const std::string folder =
            std::string(device.name) + "-" + std::to_string(device.width) + "x" + std::to_string(device.height);
        // Destroyed at the end of each round, before the next gallery sets up the same global
        // managers.
        gallery::Gallery gallery(device, BUILD_FOLDER "/world", rt::Path(BUILD_FOLDER "/pictures") / folder);
        gallery.showSymbols();
        gallery.showControls();
        if (device.height == 640) gallery.showPhoneList();
        for (const std::string& fault : gallery.faults()) std::cout << fault << "\n";
        fits = fits && gallery.faults().empty();
    }
    std::cout << "pictures: " BUILD_FOLDER "/pictures\n";
    return fits ? 0 : 1;
}
