/*
 * Turns blueprint elements from XML into a tree of nodes with their components. BuildElement()
 * gathers an element's attributes, makes the node, lets the engine, the components and the classes
 * read from them, and then goes on to the children. Ids, classes and events collect in scopes, one
 * for each class or used blueprint, and are connected in Assemble() after the whole tree stands.
 * Errors are gathered rather than thrown at once, so one run reports as many as it can. The
 * current element's attributes are shared state that each child overwrites.
 */
#include "engine/Builder.h"

#include <algorithm>

#include "core/Error.h"
#include "engine/Animator.h"

namespace engine {

Node& AnyBlueprint::Build(Node& parent) const {
  if (!m_element) game::ThrowAbsent("blueprint", "Blueprint");
  return Builder().Build(*m_element, parent);
}

AnyBlueprint AnyBlueprint::Load(std::string_view name) {
  const auto file = BlueprintLibrary::Instance().Load(name);
  // An XML node is only a handle into its document, so the element carries the file along to keep
  // that document alive.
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
  // The tree grows under a holder of its own. If there are errors, it goes away with the holder
  // and the parent has not been touched.
  Node holder("");
  Assemble(blueprint, holder);
  // Must come before front(): an element that failed early leaves the holder without a child.
  if (!m_errors.empty()) throw game::DataError(m_errors);
  Node& node = *holder.Children().front();
  parent.Adopt(node.TakeFromParent());
  // Runs only now, when the node hangs in its real parent and all links and events are connected,
  // so components find everything in place.
  node.CreateAll();
  node.UpdateVisible();
  return node;
}

std::string Builder::Check(const BlueprintElement& blueprint) {
  m_onlyChecks = true;
  Node holder("");
  Assemble(blueprint, holder);
  // Assemble() only records inline templates without building them. Each gets a Builder of its own
  // here, which in turn checks the templates inside it.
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

void Builder::Assemble(const BlueprintElement& blueprint, Node& holder) {
  BuildElement(holder, blueprint.Element, nullptr, blueprint.File);
  // Links wait until the tree is complete, because an animation may name an element that comes
  // after it. An id that belongs to a template has no Target and is refused like an unknown one.
  for (const Link& link : m_links) {
    const auto* found = link.Scope->Find(link.Id);
    if (!found || !found->Target || !link.Take(*found->Target)) {
      link.Scope->Fail(link.Element, "no fitting " + std::string(link.Id));
    }
  }
  // Inner classes first: the events that they do not handle go outwards.
  std::for_each(m_scopes.rbegin(), m_scopes.rend(), [](const auto& scope) { scope->Bind(); });
}

namespace {

// Walks outwards through the scopes and compares the file objects, not their names.
bool IsInside(const BoundScope* scope, const std::shared_ptr<const BlueprintFile>& file) {
  return scope && (scope->File() == file || IsInside(scope->Outer(), file));
}

}  // namespace

void Builder::BuildElement(Node& parent, pugi::xml_node element, BoundScope* scope, File file) {
  // A used blueprint is built in the place of the element that uses it, and with the attributes of that one on top.
  std::vector<pugi::xml_node> uses;
  // A used blueprint may itself begin with a use, hence the loop. Its step reads the file that the
  // body has just replaced, so it continues at the root of the used blueprint.
  for (; std::string_view(element.name()) == "use"; element = file->Document.document_element()) {
    const std::string name = element.attribute("blueprint").value();
    const auto fail = [&](const std::string& text) {
      Fail(file->Name + ':' + std::to_string(file->LineOf(element)) + ": " + text);
    };
    // Tested before Load(), so that a wrong name becomes an error with file and line.
    if (!HasBlueprint(name)) return fail("no blueprint " + name);
    uses.push_back(element);
    const File used = BlueprintLibrary::Instance().Load(name);
    if (used == file || IsInside(scope, used)) return fail(name + " uses itself");
    file = used;
  }
  // These three members describe the current element only, and building a child overwrites them.
  // All reading therefore has to be done before BuildChildren() below, and after it only local
  // variables may be used.
  m_attributes.clear();
  m_element = element;
  m_file = file.get();
  Gather(element, false);
  // From the innermost use to the outermost, and later values replace earlier ones. So what is
  // written where the blueprint is used wins over the blueprint's own value.
  std::for_each(uses.rbegin(), uses.rend(), [this](pugi::xml_node use) { Gather(use, true); });
  // Marks it as read, or the check for unknown attributes below would report it.
  Take("blueprint");
  const std::string_view className = Take("class");
  const std::string_view id = Take("id");
  const std::string_view name = Take("name");

  BoundScope* inner = scope;
  if (!scope || !className.empty() || !uses.empty()) {
    // Held by pointer, so links and inner scopes can keep the address of a scope while the list
    // grows.
    m_scopes.push_back(std::make_unique<BoundScope>(*this, scope, file));
    inner = m_scopes.back().get();
  }
  m_scope = inner;
  // The first name that is not empty wins, with the tag as the last resort.
  const auto named = {name, id, className, std::string_view(element.name())};
  Node& node =
      parent.AddChild(std::string(*std::find_if(named.begin(), named.end(), [](auto one) { return !one.empty(); })));
  // The id belongs to the scope around the element, even when the element opens a scope for its
  // children. The outermost element has none around it, so there the id can only serve as a name.
  if (scope && !id.empty()) scope->AddId({id, &node, {}}, element);

  try {
    // The order matters: the node takes its own attributes first, so AddComponents() looks for
    // traits only among the rest. Components read last, when all of them exist.
    ReadNode(node);
    AddComponents(node);
    AddClasses(node, className);
    Attributes in(*this);
    for (const auto& one : node.Components()) one->Read(in);
  } catch (const std::exception& error) {
    // An exception spoils only this element; its children are still built, so their errors are
    // reported too.
    inner->Fail(element, error.what());
  }
  // What no one has read by now is an error, which catches misspelt names.
  for (const Attribute& attribute : m_attributes) {
    if (!attribute.IsRead) inner->Fail(element, "unknown attribute " + std::string(attribute.Name));
  }
  BuildChildren(node, element, *inner);
  // What stands inside the using element belongs to the class around that.
  if (scope) std::for_each(uses.rbegin(), uses.rend(), [&](pugi::xml_node use) { BuildChildren(node, use, *scope); });
}

void Builder::BuildChildren(Node& node, pugi::xml_node element, BoundScope& scope) {
  for (const pugi::xml_node child : element.children()) {
    const std::string_view tag = child.name();
    if (child.type() != pugi::node_element) {
      scope.Fail(child, "text outside of an attribute");
    } else if (tag == "template") {
      // An animation is passed over here because ReadAnimation() takes it from the element itself.
      AddTemplate(child, scope);
    } else if (tag != "animation") {
      BuildElement(node, child, &scope, scope.File());
    }
  }
}

void Builder::AddTemplate(pugi::xml_node element, BoundScope& scope) {
  AnyBlueprint made;
  // A template has its content inside, of which the first child counts, or names a blueprint. Only
  // inline ones go into m_templates, since a named one is a blueprint that can be checked by
  // itself.
  if (const auto inside = element.first_child()) {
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
  const std::string_view tag = m_element.name();
  const auto known = library.Elements.find(tag);
  if (known == library.Elements.end()) {
    m_scope->Fail(m_element, "unknown element " + std::string(tag));
  } else {
    // A tag can stand for several components, or for none as with the ones at the end.
    for (const ComponentMaker make : known->second) make(node);
  }
  for (const Attribute& attribute : m_attributes) {
    // An attribute that names a trait adds that component. It stays unread here, because the
    // component takes its value later in Read().
    if (attribute.IsRead) continue;
    const auto trait = library.Traits.find(attribute.Name);
    if (trait != library.Traits.end()) trait->second(node);
  }
  if (m_element.child("animation")) MakeComponent<Animator>(node);
}

// They come last, and so have the last word in OnCreate() and OnShow().
void Builder::AddClasses(Node& node, std::string_view names) {
  while (!names.empty()) {
    // For "A B" the first round takes "A" and removes two characters. For "B" there is no space,
    // so the name is the whole rest, and min() keeps the removal within the text.
    const std::string_view name = names.substr(0, names.find(' '));
    names.remove_prefix(std::min(names.size(), name.size() + 1));
    const auto& classes = BlueprintLibrary::Instance().Classes;
    const auto maker = classes.find(name);
    Component* made = maker == classes.end() ? nullptr : maker->second(node);
    if (made) {
      m_scope->AddClass(name, *made);
    } else {
      m_scope->Fail(m_element, "unknown class " + std::string(name));
    }
  }
}

// --- Attributes

void Builder::Gather(pugi::xml_node element, bool fromUse) {
  // The style goes first wherever it stands in the element, so attributes written beside it
  // override its values.
  if (const auto style = element.attribute("style")) {
    const auto* known = BlueprintLibrary::Instance().FindStyle(style.value());
    if (!known) Fail(m_file->Name + ':' + std::to_string(m_file->LineOf(element)) + ": unknown style " + style.value());
    if (known) {
      for (const auto& [name, value] : *known) Set(name, value, fromUse);
    }
  }
  for (const auto& attribute : element.attributes()) {
    const std::string_view name = attribute.name();
    if (name != "style") Set(name, attribute.value(), fromUse);
  }
}

void Builder::Set(std::string_view name, std::string_view value, bool fromUse) {
  // A value such as $title is replaced by the word title from the library. An unknown word is
  // reported and the text stays as it is.
  if (value.starts_with('$')) {
    const std::string* word = BlueprintLibrary::Instance().FindWord(value.substr(1));
    if (!word)
      Fail(m_file->Name + ':' + std::to_string(m_file->LineOf(m_element)) + ": unknown word " + std::string(value));
    if (word) value = *word;
  }
  if (Attribute* known = Find(name)) {
    known->Value = value;
    // Remembered along with the value, because ScopeOf() decides by it where names in the value
    // are looked up.
    known->IsFromUse = fromUse;
  } else {
    m_attributes.push_back({name, value, fromUse});
  }
}

Builder::Attribute* Builder::Find(std::string_view name) {
  // The pointer returned is good only until the next attribute is added or the list is cleared.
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
  // A value written at a use speaks of the names around that use, not of those inside the
  // blueprint. Without an outer scope the own one has to do.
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
  // Copied before "pivot" is read below, so that attribute can move the pivot while the anchors
  // stay at the corner.
  place.AnchorMin = place.AnchorMax = place.Pivot;
  struct Axes {
    bool Width, Height;
  } fill{};
  in("fill", fill, {{"parent", {true, true}}, {"h", {true, false}}, {"v", {false, true}}});
  if (fill.Width) place.AnchorMin.X = 0, place.AnchorMax.X = 1;
  if (fill.Height) place.AnchorMin.Y = 0, place.AnchorMax.Y = 1;
  Rect margin;
  in("pivot", place.Pivot)("pos", place.Offset)("size", place.Size)("margin", margin);
  // With margins of 10 and 30, a pivot of 0.5 and "fill" in a parent 100 wide, the size shrinks by
  // 40 and the offset is 10 - 20 = -10. The node is then 60 wide around 40, so it reaches from 10
  // to 70.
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
  // Without either attribute the node is given no sort key at all; with only one, the other part
  // keeps its default.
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
    const pugi::xml_node element = m_element.child("animation");
    // Parsed once and kept with the file, so further copies of the blueprint share the animation.
    auto& parsed = m_file->Animations[element.hash_value()];
    if (!parsed) parsed = ParseAnimation(*m_file, element);
    animation = parsed;
  } else {
    animation = BlueprintLibrary::Instance().FindAnimation(name);
    if (!animation) return m_scope->Fail(m_element, "unknown animation " + std::string(name));
  }
  animator.m_animation = animation;
  animator.m_targets.resize(animation->Targets.size());
  // The first target is the animator's own node and needs no id, so the list of targets must not
  // be empty and the links start at 1.
  animator.m_targets.front() = animator.GetNode();
  for (std::size_t i = 1; i < animation->Targets.size(); ++i) {
    // Runs later, in Assemble(), and so refers to the animator, which has to exist until then. The
    // result tells whether the node was accepted.
    const auto take = [&animator, i](Node& node) { return static_cast<bool>(animator.m_targets[i] = node); };
    m_links.push_back({m_scope, m_element, animation->Targets[i], take});
  }
  // Sized before the addresses of its elements go to the scope; changing the size afterwards would
  // leave those pointing nowhere.
  animator.m_handlers.resize(animation->Handlers.size());
  for (std::size_t i = 0; i < animation->Handlers.size(); ++i) {
    m_scope->AddEvent(animation->Handlers[i], &animator.m_handlers[i], m_element);
  }
}

namespace {

// Elements without a behaviour of their own: the class, if any, says what they are.
const RegisterElement<> kNode("node");
// The entry has to exist even with no component to make, or AddComponents() would report the tag
// as unknown.
const RegisterElement<> kScreen("screen");
const RegisterElement<> kPopup("popup");

}  // namespace
}  // namespace engine
