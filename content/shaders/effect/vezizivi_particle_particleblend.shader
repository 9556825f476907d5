#include "npc/vezizivi_particle_particleblend.shader"
