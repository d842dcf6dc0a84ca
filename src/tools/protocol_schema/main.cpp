/*
 * Writes the described types as a .proto file, or compares that text with an older file. ProtoFile
 * collects the text: Add() writes the types that a type holds before the type itself, and
 * m_written keeps each from appearing twice. main() chooses between the login answer alone and all
 * types. It then prints the text, or passes it to ChangesOf() and reports the result in the exit
 * code.
 */
#include <CLI/CLI.hpp>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>
#include <string>

#include "tools/protocol_schema/Changes.h"
#include "tools/protocol_schema/Types.h"

using namespace game;

namespace {

constexpr const char* kHelp =
    R"(Prints all types of the wire as a .proto file. docs/protocol.proto is that file; a test compares the two.)";

// DateTime is described as a built-in type named "Date", which Add() skips, so the message at the
// end of this text is its only definition.
constexpr const char* kStart =
    R"(// What the game and its server send each other, for whoever writes another server. protocol_schema writes this file.
//
// A request is a RequestPacket in the form field "r" of a POST, its answer a ResultPacket as the whole body, both in
// Base64 with "-" and "_". Each holds one message, whose number stands above it here.
// A field that is left out is 0 or empty, also where its enumeration has no 0; only a text that is left out differs from
// an empty one. Each enumeration stands in a message of its own, which never travels. A value that it lacks is refused.
syntax = "proto2";
package halvenor;

// A time without a zone, in whole units since 1970. Scale 0 is days, 1 hours, 2 minutes, 3 seconds, 4 milliseconds, 5
// ticks of 100 ns. With scale 15, -1 is the smallest time, which means never, and 1 the largest.
message Date {
  optional sint64 value = 1;
  optional int32 scale = 2;
}
)";

constexpr const char* kStored = R"(
// From here on: what only the local game server stores. Nobody sends it.
)";

// Writes each type once, after those that it holds.
class ProtoFile {
 public:
  ProtoFile() { m_text << kStart; }
  void Add(const Type& type) {
    // The name is entered before the fields are followed, so a type that holds itself does not
    // recurse without end.
    if (type.IsBuiltIn || !m_written.insert(type.Name).second) return;
    for (const Field& field : type.Fields) {
      if (field.Of) Add(*field.Of);
    }
    m_text << "\n";
    // The pieces form one line, such as "// Message 12, answered by SomeResult". The number opens
    // the comment, so a type with an answer needs a number too.
    if (type.Message != 0) m_text << "// Message " << type.Message;
    if (!type.Answer.empty()) m_text << ", answered by " << type.Answer;
    if (type.Message != 0) m_text << "\n";
    m_text << "message " << type.Name << " {\n";
    // A type without members is written as a record, even if it has no fields.
    type.Members.empty() ? WriteFields(type) : WriteMembers(type);
    m_text << "}\n";
  }
  void Add(std::span<const Type* const> types) {
    for (const Type* type : types) Add(*type);
  }
  void AddComment(const char* comment) { m_text << comment; }
  std::string Text() const { return m_text.str(); }

 private:
  void WriteFields(const Type& type) {
    int number = 0;
    for (const Field& field : type.Fields) {
      // An unused field takes up a number as well: a field, an Unnamed and another field become 1,
      // reserved 2 and 3.
      ++number;
      if (field.Of) {
        // An enumeration is nested in a message of its own name, so a field has to call it
        // "Color.Value", not "Color".
        m_text << (field.IsList ? "  repeated " : "  optional ") << field.Of->Name
               << (field.Of->Members.empty() ? " " : ".Value ") << field.Name << " = " << number << ";\n";
      } else {
        m_text << "  reserved " << number << ";\n";
      }
    }
  }
  void WriteMembers(const Type& type) {
    // The set drops repeated values: 0, 1, 1 leaves two for three members. protoc refuses such an
    // enumeration without allow_alias.
    std::set<std::int32_t> values;
    for (const Member& member : type.Members) values.insert(member.Value);
    m_text << "  enum Value {\n";
    if (values.size() < type.Members.size()) m_text << "    option allow_alias = true;\n";
    for (const Member& member : type.Members) m_text << "    " << member.Name << " = " << member.Value << ";\n";
    m_text << "  }\n";
  }

  std::ostringstream m_text;
  std::set<std::string_view> m_written;
};

// A file that cannot be opened reads as empty, so a comparison then lists every type as new and
// fails.
std::string ReadFile(const std::string& path) {
  std::ostringstream text;
  text << std::ifstream(path).rdbuf();
  return text.str();
}

}  // namespace

int main(int argc, char** argv) {
  bool isLogin = false;
  std::string old;
  CLI::App app(kHelp);
  app.add_flag("--login", isLogin, "print only the login answer and all that it holds");
  app.add_option("--compare", old, "print only what has changed since this file was written, and fail if anything has");
  CLI11_PARSE(app, argc, argv);

  ProtoFile file;
  if (isLogin) {
    file.Add(kLoginAnswer);
  } else {
    file.Add(kWireTypes);
    file.AddComment(kStored);
    file.Add(kStoredTypes);
  }
  if (old.empty()) {
    std::cout << file.Text();
    return 0;
  }
  // Both sides should cover the same types. With --login against a file of all types, the rest
  // would be reported as gone.
  const std::string changes = ChangesOf(ReadFile(old), file.Text());
  if (changes.empty()) return 0;
  std::cout << changes << "If all of that is meant, write the file anew: build/dev/bin/protocol_schema > " << old
            << "\n";
  return 1;
}
