#include "npc/vezizivi_particle_particleblend_singleface.shader"
