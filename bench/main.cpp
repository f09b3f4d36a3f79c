#include <benchmark/benchmark.h>

#include <malloc.h>

int main(int argc, char** argv)
{
    // As the game does at its start: freed memory that goes back to the system costs more than the work measured.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
