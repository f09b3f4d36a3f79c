/*
 * Checks the sources of a world and has one packer turn them into output files. Products are made
 * in rounds, and each later round is computed from the packer after the earlier ones have run, so
 * the rounds can't change places. Faults found before and after packing are handed to the packer,
 * whose finish() decides whether the program succeeds. Wrong usage exits with 2, faults and
 * exceptions with 1.
 */
#include "worldpack/Checks.h"
#include "worldpack/World.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <malloc.h>

using namespace worldpack;

int main(int argc, char** argv)
{
    if (argc != 3) {
        std::cerr << "usage: worldpack WORLD OUTPUT\n"
                     "Checks the sources of the world and packs them into what the game ships with and downloads.\n";
        return 2;
    }
    // Large pictures come and go all the time: keep their memory instead of fetching it anew.
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    const auto start = std::chrono::steady_clock::now();
    try {
        const World world(argv[1]);
        Packer packer(argv[2], world.assets() + world.configuration());
        // Faults are collected without stopping, so one run can report many.
        for (const std::string& fault : faultsOf(world)) packer.fail(fault);
        std::vector<Product> products = sourceProducts(world);
        std::ranges::move(artProducts(world), std::back_inserter(products));
        std::ranges::move(characterProducts(world), std::back_inserter(products));
        packer.run(products);
        packer.run(packProducts(world, packer));
        packer.run({packList(world, packer), footprintList(world)});
        packer.run({sharedArchive(world, packer), dateOfAssets(world, packer)});
        for (const std::string& fault : faultsOf(world, packer)) packer.fail(fault);
        if (!packer.finish()) return 1;
        const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
        std::cout << "worldpack: " << packer.changed() << " changed, " << taken.count() << " s\n";
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "worldpack: " << error.what() << '\n';
        return 1;
    }
}
