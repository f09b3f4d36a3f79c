/*
 * Makes and chains 4x4 matrices for row vectors and turns them over for the vertex constants. The
 * shift therefore sits in elements 12 to 14.
 */
#include "runtime/gpu/Context3D.h"

#include <numbers>

namespace rt {

Matrix4 Matrix4::translation(double x, double y, double z)
{
    Matrix4 matrix;
    matrix.m[12] = static_cast<float>(x);
    matrix.m[13] = static_cast<float>(y);
    matrix.m[14] = static_cast<float>(z);
    return matrix;
}

Matrix4 Matrix4::scaling(double x, double y, double z)
{
    Matrix4 matrix;
    matrix.m[0] = static_cast<float>(x);
    matrix.m[5] = static_cast<float>(y);
    matrix.m[10] = static_cast<float>(z);
    return matrix;
}

// At 90 degrees (1, 0) goes to (0, 1).
Matrix4 Matrix4::rotationZ(double degrees)
{
    const double angle = degrees * std::numbers::pi / 180;
    const auto cosine = static_cast<float>(std::cos(angle)), sine = static_cast<float>(std::sin(angle));
    Matrix4 matrix;
    matrix.m[0] = cosine, matrix.m[1] = sine;
    matrix.m[4] = -sine, matrix.m[5] = cosine;
    return matrix;
}

// Order matters: scaling by 2 and then shifting by 5 takes x = 1 to 7, the other way round to 12.
Matrix4 Matrix4::then(const Matrix4& next) const
{
    Matrix4 result;
    for (std::size_t row = 0; row < 16; row += 4)
        for (std::size_t column = 0; column < 4; ++column)
            result.m[row + column] = m[row] * next.m[column] + m[row + 1] * next.m[4 + column] +
                                     m[row + 2] * next.m[8 + column] + m[row + 3] * next.m[12 + column];
    return result;
}

// The fourth component is neither worked out nor divided by, so the result is right only for
// matrices without perspective.
std::array<double, 3> Matrix4::apply(double x, double y, double z) const
{
    std::array<double, 3> result{};
    for (std::size_t column = 0; column < 3; ++column)
        result[column] = x * m[column] + y * m[4 + column] + z * m[8 + column] + m[12 + column];
    return result;
}

// A shift by 5 along x moves from element 12 to 3, the last one of the first register.
void Context3D::setVertexMatrix(int firstRegister, const Matrix4& matrix)
{
    std::array<float, 16> transposed;
    for (std::size_t row = 0; row < 4; ++row)
        for (std::size_t column = 0; column < 4; ++column) transposed[column * 4 + row] = matrix.m[row * 4 + column];
    setVertexConstants(firstRegister, transposed);
}

} // namespace rt
