// Encodes and decodes a full login answer, side by side with the classes that protoc generates for the same fields.
#include <benchmark/benchmark.h>

#include <boost/pfr/core.hpp>
#include <cstdio>
#include <map>
#include <string>

#include "login.pb.h"
#include "protocol/Codec.h"
#include "protocol/core/Login.h"

namespace {

using namespace protocol;

// Gives every field of a record a value, all of them different, and every list a few entries.
class Filler {
 public:
  // The count is raised before it is used, so the first number is 1 and none is 0. A bool
  // therefore always becomes true.
  template <class T>
  requires std::is_arithmetic_v<T>
  void Fill(T& value) { value = static_cast<T>(++m_count); }
  // The count wraps around the list of members: with 5 members, a count of 7 picks the one at
  // index 2. An enumeration without members would divide by zero.
  template <class E>
  requires std::is_enum_v<E>
  void Fill(E& value) { value = kMembers<E>[static_cast<std::size_t>(++m_count) % kMembers<E>.size()].Value; }
  void Fill(Text& text) { text = "5f3c9a1e77d04b" + std::to_string(++m_count); }
  void Fill(Bytes& bytes) { bytes = Bytes(std::to_string(++m_count)); }
  void Fill(DateTime& date) { date = DateTime::FromUnixSeconds(1'700'000'000 + ++m_count); }
  void Fill(Unnamed&) {}
  template <class T>
  void Fill(Ref<T>& record) {
    // A new record is made and each of its fields goes to the overload for its type, down through
    // nested records and lists. A record type that holds itself, directly or through a list, would
    // never come to an end.
    record = game::MakeRef<T>();
    boost::pfr::for_each_field(*record, [this](auto& field) { Fill(field); });
  }
  template <class T>
  void Fill(List<T>& list, std::size_t size = 3) {
    // The old list is replaced, not extended. Nested lists multiply: 3 records with 3 entries each
    // make 9.
    list = List<T>(size);
    for (T& element : list) Fill(element);
  }

 private:
  int m_count = 0;
};

Ref<UserLoginResultMessage> FullAnswer() {
  Filler filler;
  Ref<UserLoginResultMessage> answer;
  // This pass gives every list 3 entries. The calls below then build three of them anew in larger
  // sizes.
  filler.Fill(answer);
  filler.Fill(answer->CharacterInfos, 50);
  filler.Fill(answer->ItemInfos, 300);
  filler.Fill(answer->DeckList, 30);
  return answer;
}

// Globals of one file are initialised in the order of their definitions. kBytes needs kAnswer, and
// kGenerated below needs kBytes, so these must keep their order.
const Ref<UserLoginResultMessage> kAnswer = FullAnswer();
const std::string kBytes = Encode(*kAnswer);

// Serves both as the source of kGenerated and as the work that DecodeGenerated() measures, so a
// fresh object is built and destroyed each time. The result of the parsing is not looked at here;
// main() compares the bytes instead.
halvenor::UserLoginResultMessage Generated() {
  halvenor::UserLoginResultMessage answer;
  answer.ParseFromString(kBytes);
  return answer;
}
const halvenor::UserLoginResultMessage kGenerated = Generated();

void EncodeOurs(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Encode(*kAnswer));
}
void EncodeGenerated(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(kGenerated.SerializeAsString());
}
void DecodeOurs(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Decode<UserLoginResultMessage>(kBytes));
}
void DecodeGenerated(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Generated());
}
// Medians::Ratio() puts these names together from "Encode" or "Decode" and "Ours" or "Generated",
// so a renamed function must be renamed there too.
BENCHMARK(EncodeOurs);
BENCHMARK(EncodeGenerated);
BENCHMARK(DecodeOurs);
BENCHMARK(DecodeGenerated);

// Keeps the medians, to compare them at the end.
class Medians : public benchmark::ConsoleReporter {
 public:
  Medians() : ConsoleReporter(OO_None) {}
  void ReportRuns(const std::vector<Run>& runs) override {
    ConsoleReporter::ReportRuns(runs);
    for (const Run& run : runs) {
      // Each benchmark reports several aggregates, such as the mean and the deviation; the others
      // are printed but not kept.
      if (run.aggregate_name == "median") m_times[run.run_name.function_name] = run.GetAdjustedCPUTime();
    }
  }
  // Below 1 the project's own codec is the faster one: 40 against 80 gives 0.50.
  double Ratio(const std::string& work) { return m_times[work + "Ours"] / m_times[work + "Generated"]; }

 private:
  std::map<std::string, double> m_times;
};

}  // namespace

int main(int argc, char** argv) {
  // The times can be compared only if both sides do the same work. Equal bytes show that the
  // generated classes have read every field and write it the same way.
  if (kGenerated.SerializeAsString() != kBytes) {
    std::puts("protocol_bench: the generated classes write other bytes");
    return 1;
  }
  // Taking turns keeps a busy machine from favouring one side.
  std::string options[] = {argv[0], "--benchmark_repetitions=15", "--benchmark_min_time=0.05",
                           "--benchmark_enable_random_interleaving=true", "--benchmark_report_aggregates_only=true"};
  std::vector<char*> arguments;
  for (std::string& option : options) arguments.push_back(option.data());
  // The caller's arguments come last, so that they override the defaults above. The pointers lead
  // into the strings of options, which must outlive Initialize().
  arguments.insert(arguments.end(), argv + 1, argv + argc);
  int count = static_cast<int>(arguments.size());
  benchmark::Initialize(&count, arguments.data());
  Medians medians;
  benchmark::RunSpecifiedBenchmarks(&medians);
  std::printf("protocol_bench: login answer of %zu bytes, time against protoc's classes: encode %.2f, decode %.2f\n",
              kBytes.size(), medians.Ratio("Encode"), medians.Ratio("Decode"));
}
