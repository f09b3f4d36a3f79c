#pragma once

#include <epoxy/gl.h>

#include <string>

namespace rt {

// Throws std::runtime_error with the compiler's words.
GLuint makeProgram(const std::string& vertex, const std::string& fragment);

} // namespace rt
