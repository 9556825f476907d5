#include "npc/vezizivi_particle_particleadd.shader"
