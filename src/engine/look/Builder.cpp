/*
 * Turns an XML blueprint into a tree of nodes with components, or into a list of errors.
 * BuildElement walks the elements depth first: it gathers the attributes of one element, lets the
 * node, its components and its classes read them, then builds the children. Ids, events and links
 * are only collected on the way and joined in Assemble once the whole tree exists. Errors pile up
 * in m_errors, so that one run can report many; Build throws them and Check returns them. A
 * Builder keeps this state after a run, so a blueprint is given a fresh one.
 */
#include "engine/look/Builder.h"

#include <algorithm>

#include "core/Error.h"
#include "engine/animation/Animator.h"

namespace engine {

Node& AnyBlueprint::Build(Node& parent) const {
  if (!m_element) game::ThrowAbsent("blueprint", "Blueprint");
  return Builder().Build(*m_element, parent);
}

AnyBlueprint AnyBlueprint::Load(std::string_view name) {
  const auto file = BlueprintLibrary::Instance().Load(name);
  // An xml_node is only a handle into its document, so the element carries the file along and
  // keeps the document alive.
  return AnyBlueprint(std::make_shared<BlueprintElement>(BlueprintElement{file, file->Document.document_element()}));
}

std::string CheckBlueprint(std::string_view name) {
  try {
    const auto file = BlueprintLibrary::Instance().Load(name);
    return Builder().Check({file, file->Document.document_element()});
  } catch (const game::DataError& error) {
    return error.what();
  }
}

Node& Builder::Build(const BlueprintElement& blueprint, Node& parent) {
  // The tree grows under a detached holder, so a failed build leaves the parent untouched and the
  // half-built nodes go down with the holder.
  Node holder("");
  Assemble(blueprint, holder);
  if (!m_errors.empty()) throw game::DataError(m_errors);
  // Without errors the holder has exactly one child, since Resolve records an error whenever it
  // keeps the root from being built.
  Node& node = *holder.Children().front();
  parent.Adopt(node.TakeFromParent());
  node.CreateAll();
  node.UpdateVisible();
  return node;
}

std::string Builder::Check(const BlueprintElement& blueprint) {
  m_onlyChecks = true;
  Node holder("");
  Assemble(blueprint, holder);
  // Assemble only notes inline templates. Each gets a Builder of its own, whose Check goes on to
  // the templates nested in it.
  for (const BlueprintElement& one : m_templates) {
    const std::string errors = Builder().Check(one);
    if (!errors.empty()) Fail(errors);
  }
  return m_errors;
}

void Builder::Fail(std::string_view text) {
  if (!m_errors.empty()) m_errors += '\n';
  m_errors += text;
}

void Builder::Fail(const Place& at, std::string_view text) {
  Fail(at.File->Name + ':' + std::to_string(at.File->LineOf(at.Element)) + ": " + std::string(text));
}

void Builder::Assemble(const BlueprintElement& blueprint, Node& holder) {
  BuildElement(holder, blueprint, nullptr);
  // Links wait for the complete tree because an element may name one that stands later in the
  // file. A template has no Target, so a link to it is an error, like one whose Take answers
  // false.
  for (const Link& link : m_links) {
    const auto* found = link.Scope->Find(link.Id);
    if (!found || !found->Target || !link.Take(*found->Target)) {
      link.Scope->Fail(link.Element, "no fitting " + std::string(link.Id));
    }
  }
  // Inner classes come first: the events that they do not handle go outwards.
  std::for_each(m_scopes.rbegin(), m_scopes.rend(), [](const auto& scope) { scope->Bind(); });
}

namespace {

bool IsInside(const BoundScope* scope, const std::shared_ptr<const BlueprintFile>& file) {
  return scope && (scope->File() == file || IsInside(scope->Outer(), file));
}

}  // namespace

// Follows the elements that use a blueprint to the one that is built in their place.
bool Builder::Resolve(Place& at, const BoundScope* scope, std::vector<Place>& uses) {
  while (std::string_view(at.Element.name()) == "use") {
    const std::string name = at.Element.attribute("blueprint").value();
    if (!HasBlueprint(name)) return Fail(at, "no blueprint " + name), false;
    const auto used = BlueprintLibrary::Instance().Load(name);
    if (used == at.File || IsInside(scope, used)) return Fail(at, name + " uses itself"), false;
    if (at.Element.child("animation")) Fail(at, "an animation belongs into the file of " + name);
    // The list grows from the outside in: the element that stands in the tree comes first, the one
    // whose blueprint is finally built comes last.
    uses.push_back(at);
    at = {used, used->Document.document_element()};
  }
  return true;
}

// m_at, m_attributes and m_scope describe one element at a time. Building a child overwrites them,
// so whatever reads them has to run before BuildChildren.
void Builder::BuildElement(Node& parent, Place at, BoundScope* scope) {
  std::vector<Place> uses;
  const auto file = at.File;
  if (!Resolve(at, scope, uses)) return;
  // Innermost first, so that the outermost use is gathered last and wins. With alpha 1 on the
  // blueprint's root, 0.5 on the use of it and 0.2 on a use of that, 0.2 remains.
  std::reverse(uses.begin(), uses.end());
  m_at = at;
  m_attributes.clear();
  m_initials = 0;
  Gather(at, false);
  for (const Place& use : uses) Gather(use, true);

  BoundScope* inner = scope;
  // The root, an element with a class and one that stands for a blueprint open a scope of their
  // own; the others share the one around them. Raw pointers to scopes stay valid while m_scopes
  // grows, because it holds unique_ptrs.
  if (!scope || Find("class") || !uses.empty()) {
    m_scopes.push_back(std::make_unique<BoundScope>(*this, scope, at.File));
    inner = m_scopes.back().get();
  }
  m_scope = inner;
  Node& node = AddNode(parent, scope);
  try {
    const std::string_view classes = Take("class");
    ReadNode(node);
    AddComponents(node);
    AddClasses(node, classes);
    Attributes in(*this);
    // Reading waits until AddClasses is done, so that components which came with a class get their
    // attributes too.
    for (const auto& one : node.Components()) one->Read(in);
  } catch (const std::exception& error) {
    Fail(at, error.what());
  }
  for (const Attribute& attribute : m_attributes) {
    if (!attribute.IsRead) Fail(*attribute.Origin, "unknown attribute " + std::string(attribute.Name));
  }

  BuildChildren(node, at.Element, *inner);
  // What stands inside an element that uses a blueprint belongs to the class around that element. When the element is
  // the whole file it belongs to nobody.
  if (!scope && !uses.empty()) {
    m_scopes.push_back(std::make_unique<BoundScope>(*this, inner, file));
    scope = m_scopes.back().get();
  }
  for (const Place& use : uses) BuildChildren(node, use.Element, *scope);
}

Node& Builder::AddNode(Node& parent, BoundScope* outer) {
  const std::string_view blueprint = Take("blueprint");
  const Attribute* id = Find("id");
  std::string_view name = Take("name");
  // Building the list marks id, class and blueprint as read even when a name is given. The first
  // text that is not empty wins: id shop and class Panel without a name make a node called shop.
  for (const std::string_view other : {Take("id"), Take("class"), blueprint, std::string_view(m_at.Element.name())}) {
    if (name.empty()) name = other;
  }
  Node& node = parent.AddChild(std::string(name));
  // The id that a blueprint gives its own root stays inside of it; otherwise the blueprint could be used only once.
  const bool isOwn = !outer || (!blueprint.empty() && id && !id->IsFromUse);
  if (id) (isOwn ? m_scope : outer)->AddId({id->Value, &node, {}}, m_at.Element);
  return node;
}

void Builder::BuildChildren(Node& node, pugi::xml_node element, BoundScope& scope) {
  for (const pugi::xml_node child : element.children()) {
    const std::string_view tag = child.name();
    if (child.type() != pugi::node_element) {
      scope.Fail(child, "text outside of an attribute");
    } else if (tag == "template") {
      AddTemplate(child, scope);
    } else if (tag != "animation") {
      BuildElement(node, {scope.File(), child}, &scope);
    }
  }
}

void Builder::AddTemplate(pugi::xml_node element, BoundScope& scope) {
  AnyBlueprint made;
  if (const auto inside = element.first_child()) {
    if (inside.next_sibling()) scope.Fail(element, "a template is one element");
    m_templates.push_back({scope.File(), inside});
    made = AnyBlueprint(std::make_shared<BlueprintElement>(m_templates.back()));
  } else {
    const char* name = element.attribute("blueprint").value();
    if (!HasBlueprint(name)) return scope.Fail(element, std::string("no blueprint ") + name);
    made = AnyBlueprint::Load(name);
  }
  scope.AddId({element.attribute("id").value(), nullptr, made}, element);
}

void Builder::AddComponents(Node& node) {
  const BlueprintLibrary& library = BlueprintLibrary::Instance();
  const std::string_view tag = m_at.Element.name();
  const auto known = library.Elements.find(tag);
  if (known == library.Elements.end()) {
    Fail(m_at, "unknown element " + std::string(tag));
  } else {
    for (const ComponentMaker make : known->second) make(node);
  }
  for (const Attribute& attribute : m_attributes) {
    // Only attributes that ReadNode has left unread can call for a trait; the components read
    // theirs later, in BuildElement.
    if (attribute.IsRead) continue;
    const auto trait = library.Traits.find(attribute.Name);
    if (trait != library.Traits.end()) trait->second(node);
  }
  if (m_at.Element.child("animation")) MakeComponent<Animator>(node);
}

// Classes are added last, so they have the last word in OnCreate() and OnShow().
void Builder::AddClasses(Node& node, std::string_view names) {
  while (!names.empty()) {
    const std::string_view name = names.substr(0, names.find(' '));
    // Names are split at single spaces. For "A B" the first round removes 2 characters and the
    // second min(1, 2) = 1, which leaves nothing.
    names.remove_prefix(std::min(names.size(), name.size() + 1));
    const auto& classes = BlueprintLibrary::Instance().Classes;
    const auto maker = classes.find(name);
    Component* made = maker == classes.end() ? nullptr : maker->second(node);
    if (made) {
      m_scope->AddClass(name, *made);
    } else {
      Fail(m_at, "unknown class " + std::string(name));
    }
  }
}

// --- Attributes

void Builder::Gather(const Place& from, bool fromUse) {
  // The style comes first and the element's own attributes go over it, so alpha 1 beside a style
  // with alpha 0.5 gives 1.
  if (const auto style = from.Element.attribute("style")) {
    const auto* known = BlueprintLibrary::Instance().FindStyle(style.value());
    if (!known) Fail(from, std::string("unknown style ") + style.value());
    if (known) {
      for (const auto& [name, value] : *known) Set({name, value, &from, fromUse});
    }
  }
  for (const auto& attribute : from.Element.attributes()) {
    const std::string_view name = attribute.name();
    if (name != "style") Set({name, attribute.value(), &from, fromUse});
  }
}

void Builder::Set(Attribute attribute) {
  // A value with $ is replaced once; the word's own text is not looked up again. An unknown word
  // leaves an earlier value of the attribute in place.
  if (attribute.Value.starts_with('$')) {
    const std::string* word = BlueprintLibrary::Instance().FindWord(attribute.Value.substr(1));
    if (!word) return Fail(*attribute.Origin, "unknown word " + std::string(attribute.Value));
    attribute.Value = *word;
  }
  // Replacing the whole record also hands over Origin and IsFromUse, so errors and names follow
  // whoever set the value last.
  if (Attribute* known = Find(attribute.Name)) {
    *known = attribute;
  } else {
    m_attributes.push_back(attribute);
    m_initials |= InitialOf(attribute.Name);
  }
}

Builder::Attribute* Builder::Find(std::string_view name) {
  // A clear bit proves that the name is missing and saves the search. A set bit does not prove the
  // opposite: pos and pivot share theirs, since 'p' & 31 is 16. The name must not be empty.
  if (!(m_initials & InitialOf(name))) return nullptr;
  for (Attribute& attribute : m_attributes) {
    if (attribute.Name == name) return &attribute;
  }
  return nullptr;
}

std::string_view Builder::Take(std::string_view name) {
  Attribute* attribute = Find(name);
  if (!attribute) return {};
  attribute->IsRead = true;
  return attribute->Value;
}

BoundScope& Builder::ScopeOf(const Attribute& attribute) const {
  // An element that stands for a blueprint has a scope of its own, so Outer() is the scope around
  // the use. The root has no outer scope and falls back to its own.
  return attribute.IsFromUse && m_scope->Outer() ? *m_scope->Outer() : *m_scope;
}

// --- What the engine itself reads

void Builder::ReadNode(Node& node) {
  Attributes in(*this);
  ReadPlace(node, in);
  ReadLook(node, in);
  bool hidden = false;
  bool touchable = true;
  bool canvas = false;
  std::string layout;
  in("hidden", hidden)("touch", touchable)("canvas", canvas)("layout", layout);
  if (!layout.empty() && layout != "ignore") in.Fail("layout is none of ignore");
  if (hidden) node.Hide();
  node.SetTouchable(touchable);
  node.SetCanvas(canvas);
  node.SetIgnoresLayout(!layout.empty());
}

void Builder::ReadPlace(Node& node, Attributes& in) {
  Placement place;
  in.Corner("anchor", place.Pivot);
  // The anchors copy the pivot here, before a separate pivot attribute can change it below.
  place.AnchorMin = place.AnchorMax = place.Pivot;
  struct Axes {
    bool Width, Height;
  } fill{};
  in("fill", fill, {{"parent", {true, true}}, {"h", {true, false}}, {"v", {false, true}}});
  if (fill.Width) place.AnchorMin.X = 0, place.AnchorMax.X = 1;
  if (fill.Height) place.AnchorMin.Y = 0, place.AnchorMax.Y = 1;
  Rect margin;
  in("pivot", place.Pivot)("pos", place.Offset)("size", place.Size)("margin", margin);
  // Shrinks the box and moves its pivot along. With margins of 10 at Min and 30 at Max and a pivot
  // of 0.5, 40 is lost and the offset changes by 10 - 0.5 * 40 = -10.
  const Vec2 lost = margin.Min + margin.Max;
  place.Size -= lost;
  place.Offset += margin.Min - place.Pivot * lost;
  node.SetPlace(place);
}

void Builder::ReadLook(Node& node, Attributes& in) {
  Vec2 scale{1, 1};
  float rotation = 0;
  float alpha = 1;
  bool clips = false;
  in("scale", scale)("rotation", rotation)("alpha", alpha)("clip", clips);
  node.SetScale(scale);
  node.SetRotation(rotation);
  node.SetAlpha(alpha);
  node.SetClips(clips);
  if (!in.Has("layer") && !in.Has("order")) return;
  SortKey key;
  in("order", key.Order)("layer", key.In,
                         {{"Background", Layer::kBackground},
                          {"Character", Layer::kCharacter},
                          {"FrontCharacter", Layer::kFrontCharacter},
                          {"UI", Layer::kUI},
                          {"FrontUI", Layer::kFrontUI},
                          {"TopMostUI", Layer::kTopMostUI}});
  node.SetSorting(key);
}

void Builder::ReadAnimation(Animator& animator, std::string_view name) {
  std::shared_ptr<const Animation> animation;
  if (name.empty()) {
    const pugi::xml_node element = m_at.Element.child("animation");
    // The file keeps the parsed animation under the element's hash, so building the element again
    // does not parse it again. After an error the slot stays empty.
    auto& parsed = m_at.File->Animations[element.hash_value()];
    try {
      if (!parsed) parsed = ParseAnimation(*m_at.File, element);
    } catch (const game::DataError& errors) {
      return Fail(errors.what());  // these errors already name their lines
    }
    animation = parsed;
  } else {
    animation = BlueprintLibrary::Instance().FindAnimation(name);
    if (!animation) return Fail(*Find("anim")->Origin, "unknown animation " + std::string(name));
  }
  animator.m_animation = animation;
  animator.m_targets.resize(animation->Targets.size());
  // Slot 0 is the animator's own node. The other targets are ids that may not be built yet, so
  // each becomes a link that Assemble fills in.
  animator.m_targets.front() = animator.GetNode();
  for (std::size_t i = 1; i < animation->Targets.size(); ++i) {
    const auto take = [&animator, i](Node& node) { return static_cast<bool>(animator.m_targets[i] = node); };
    m_links.push_back({m_scope, m_at.Element, animation->Targets[i], take});
  }
  // The size has to be final before AddEvent gets pointers into m_handlers, as growing would move
  // the elements.
  animator.m_handlers.resize(animation->Handlers.size());
  for (std::size_t i = 0; i < animation->Handlers.size(); ++i) {
    m_scope->AddEvent(animation->Handlers[i], &animator.m_handlers[i], m_at.Element);
  }
}

namespace {

// An element without a behaviour of its own; a class can give it one.
const RegisterElement<> kNode("node");
const RegisterElement<> kScreen("screen");
const RegisterElement<> kPopup("popup");

}  // namespace
}  // namespace engine
