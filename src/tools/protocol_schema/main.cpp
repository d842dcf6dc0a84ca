// Prints the login answer and all that it holds as a .proto file. protocol_bench measures the codec against the classes
// that protoc makes of it, so both always have the same fields.
#include <boost/pfr/core.hpp>
#include <iostream>
#include <set>
#include <string>

#include "protocol/core/Login.h"

namespace {

using namespace protocol;

class Schema {
 public:
  // Each overload names the kind of its argument, and prints the type first where it is one of ours.
  std::string Kind(std::int32_t) { return "int32"; }
  std::string Kind(std::int64_t) { return "int64"; }
  std::string Kind(bool) { return "bool"; }
  std::string Kind(float) { return "float"; }
  std::string Kind(const Text&) { return "string"; }
  std::string Kind(const Bytes&) { return "bytes"; }
  std::string Kind(DateTime) { return "Date"; }
  template <class E>
  requires std::is_enum_v<E> std::string Kind(E) {
    const std::string name(game::TypeName<E>());
    if (m_printed.insert(name).second) {
      std::cout << "message " << name << " {\n  enum Value {\n";
      for (const auto& member : kMembers<E>) {
        std::cout << "    " << member.Name << " = " << static_cast<std::int32_t>(member.Value) << ";\n";
      }
      std::cout << "  }\n}\n";
    }
    return name + ".Value";
  }
  template <class T>
  std::string Kind(const Ref<T>&) {
    const std::string name(game::TypeName<T>());
    if (m_printed.insert(name).second) {
      std::string fields;
      int number = 0;
      boost::pfr::for_each_field(T{}, [&](const auto& field) { fields += Field(field, ++number); });
      std::cout << "message " << name << " {\n" << fields << "}\n";
    }
    return name;
  }

 private:
  template <class T>
  std::string Field(const T& field, int number) {
    return "  optional " + Kind(field) + Numbered(number);
  }
  template <class T>
  std::string Field(const List<T>&, int number) {
    return "  repeated " + Kind(T{}) + Numbered(number);
  }
  std::string Field(Unnamed, int) { return ""; }
  static std::string Numbered(int number) {
    return " field" + std::to_string(number) + " = " + std::to_string(number) + ";\n";
  }

  std::set<std::string> m_printed;
};

}  // namespace

int main() {
  std::cout << "syntax = \"proto2\";\n"
               "package generated;\n"
               "message Date {\n  optional sint64 value = 1;\n  optional int32 scale = 2;\n}\n";
  Schema().Kind(Ref<UserLoginResultMessage>());
}
