#pragma once

#include <optional>
#include <string>

#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/controls/Label.h"
#include "ui/widgets/UICurrency.h"

namespace game {

// Up to three costs in one row.
class UINeedCurrencyBar : public engine::Component {
 public:
  using Cost = std::optional<CostText>;

  void Bind(engine::Binder& b) override;
  // As UICurrency::GetCurrencySpriteString() answers them. Without a first cost it never counts as payable.
  void SetInfo(const Cost& first, const Cost& second, const Cost& third);
  // Plain texts; IsAble stays as it is.
  void SetInfo(const std::string& value1, const std::string& value2, const std::string& value3);

  bool IsAble = false;  // all can be paid

 private:
  engine::Weak<engine::Node> m_layoutGo;
  List<engine::Weak<engine::Label>> m_textCurrency;
};

}  // namespace game
