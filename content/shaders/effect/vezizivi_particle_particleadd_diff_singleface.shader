#include "npc/vezizivi_particle_particleadd_diff_singleface.shader"
