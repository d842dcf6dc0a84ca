#pragma once

#include <fcntl.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <optional>
#include <string>
#include <vector>

// A program that ends with the test at the latest.
class Process {
 public:
  // A captured output must be read, or the program stands still once it has printed a lot.
  enum class Output { kShown, kCaptured };

  explicit Process(std::vector<std::string> words, Output output = Output::kShown) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    if (pipe2(m_input, O_CLOEXEC) != 0 || pipe2(m_output, O_CLOEXEC) != 0) return;
    m_id = fork();
    if (m_id == 0) {
      prctl(PR_SET_PDEATHSIG, SIGKILL);  // when somebody stops the test
      dup2(m_input[0], STDIN_FILENO);
      if (output == Output::kCaptured) {
        for (const int stream : {STDOUT_FILENO, STDERR_FILENO}) dup2(m_output[1], stream);
      }
      execvp(arguments[0], arguments.data());
      _exit(127);
    }
    close(m_output[1]);
  }
  ~Process() {
    Kill();
    Wait(0);
    for (const int handle : {m_input[0], m_input[1], m_output[0]}) close(handle);
  }
  Process(const Process&) = delete;
  Process& operator=(const Process&) = delete;

  void Kill() const {
    if (m_id > 0) kill(m_id, SIGKILL);
  }
  void Interrupt() const {
    if (m_id > 0) kill(m_id, SIGINT);
  }
  // Its exit code once it has ended.
  std::optional<int> Result() { return Wait(WNOHANG); }
  std::optional<int> WaitForResult() { return Wait(0); }

  // All of it arrives at once on the standard input.
  bool Type(const std::string& text) const { return write(m_input[1], text.data(), text.size()) > 0; }
  // Waits for the next line of a captured output; it is empty when the program has ended.
  std::string ReadLine() const {
    std::string line;
    for (char c = 0; read(m_output[0], &c, 1) == 1 && c != '\n';) line += c;
    return line;
  }

 private:
  std::optional<int> Wait(int options) {
    int status = 0;
    if (m_id <= 0 || waitpid(m_id, &status, options) == 0) return {};
    m_id = 0;
    return WIFEXITED(status) ? WEXITSTATUS(status) : -WTERMSIG(status);
  }

  pid_t m_id = 0;
  int m_input[2] = {-1, -1};
  int m_output[2] = {-1, -1};
};
