#pragma once

#include <optional>
#include <string>

#include "ui/kit/Kit.h"
#include "ui/widgets/UICurrency.h"

namespace game {

// Up to three costs in one row.
class UINeedCurrencyBar : public Component {
 public:
  using Cost = std::optional<CostText>;

  void Bind(Binder& b) override;
  // Takes the results of UICurrency::GetCurrencySpriteString(). Without a first cost IsAble is always false.
  void SetInfo(const Cost& first, const Cost& second, const Cost& third);
  // Shows finished texts and leaves IsAble as it is.
  void SetInfo(const std::string& value1, const std::string& value2, const std::string& value3);

  bool IsAble = false;  // all can be paid

 private:
  Weak<Node> m_layoutGo;
  List<Weak<Label>> m_textCurrency;
};

}  // namespace game
