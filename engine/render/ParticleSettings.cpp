/*
 * Binds each setting of a particle layer to the name it goes by in Fields. The two kinds of keys
 * describe themselves first, as the layer's curves (`grow`, `fade`, `arc`, `sweep` and `colour`)
 * are lists of them. Nothing is checked or computed here: ParticleSystem and ParticleShapes read
 * the members directly and deal with odd values themselves.
 */
#include "engine/render/ParticleSettings.hpp"

namespace engine {

// Keys have to stand in order of time, since the search for a value walks them from the front and
// stops at the first later one.
void ParticleSettings::Key::Describe(Fields& fields) {
    fields.Add("time", &Key::time);
    fields.Add("value", &Key::value);
}

void ParticleSettings::ColorKey::Describe(Fields& fields) {
    fields.Add("time", &ColorKey::time);
    fields.Add("color", &ColorKey::color);
}

void ParticleSettings::Describe(Fields& fields) {
    fields.Add("loop", &ParticleSettings::loop);
    fields.Add("screen", &ParticleSettings::screen);
    fields.Add("upright", &ParticleSettings::upright);

    // The names follow the order of the enum Face, from Camera to Line; a new face needs its name
    // at the same position.
    fields.Add("face", &ParticleSettings::face, {"camera", "upright", "along", "flat", "band", "trail", "line"});
    fields.Add("picture", &ParticleSettings::picture);
    fields.Add("columns", &ParticleSettings::columns);
    fields.Add("rows", &ParticleSettings::rows);
    fields.Add("frames", &ParticleSettings::frames);
    fields.Add("at", &ParticleSettings::at);
    fields.Add("tilt", &ParticleSettings::tilt);
    fields.Add("near", &ParticleSettings::near);
    fields.Add("fill", &ParticleSettings::fill);
    fields.Add("end", &ParticleSettings::end);
    fields.Add("band", &ParticleSettings::band);
    fields.Add("repeat", &ParticleSettings::repeat);
    fields.Add("trail", &ParticleSettings::trail);
    fields.Add("tall", &ParticleSettings::tall);
    fields.Add("stretch", &ParticleSettings::stretch);
    fields.Add("foot", &ParticleSettings::foot);
    fields.Add("grow", &ParticleSettings::grow);
    fields.Add("fade", &ParticleSettings::fade);
    fields.Add("arc", &ParticleSettings::arc);
    fields.Add("sweep", &ParticleSettings::sweep);
    // The layer's curve is spelt "colour", but the value within each of its keys "color".
    fields.Add("colour", &ParticleSettings::color);
    fields.Add("glow", &ParticleSettings::glow);
    fields.Add("solid", &ParticleSettings::solid);

    fields.Add("delay", &ParticleSettings::delay);
    fields.Add("time", &ParticleSettings::time);
    // `burst` and `rate` run on separate schedules and may be used together; 0 turns either off.
    fields.Add("burst", &ParticleSettings::burst);
    fields.Add("rate", &ParticleSettings::rate);
    fields.Add("life", &ParticleSettings::life);
    fields.Add("size", &ParticleSettings::size);
    fields.Add("turn", &ParticleSettings::turn);
    fields.Add("spin", &ParticleSettings::spin);
    fields.Add("radius", &ParticleSettings::radius);
    fields.Add("height", &ParticleSettings::height);
    fields.Add("speed", &ParticleSettings::speed);
    fields.Add("out", &ParticleSettings::out);
    fields.Add("box", &ParticleSettings::box);
    fields.Add("spread", &ParticleSettings::spread);

    // Chooses the space in which a particle's place and speed are kept: the world's with it, the
    // object's without. `orbit` works only without it.
    fields.Add("stay", &ParticleSettings::stay);
    fields.Add("gravity", &ParticleSettings::gravity);
    fields.Add("drag", &ParticleSettings::drag);
    fields.Add("orbit", &ParticleSettings::orbit);
}

} // namespace engine
