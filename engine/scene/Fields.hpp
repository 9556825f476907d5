// One description of a component's fields serves reading them from a template, writing and copying them.
//
//     static void Describe(Fields& fields) {
//         fields.Add("text", &Label::m_text);
//         fields.Add("target", &Label::m_target);   // Ref<Object>, Ref<SomeComponent>: inside the same tree
//         fields.Add("picture", &Label::m_picture); // Ref<SomeAsset>
//     }
#pragma once

namespace engine {

class Fields {};

} // namespace engine
