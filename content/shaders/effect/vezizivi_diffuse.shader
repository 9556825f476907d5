#include "npc/vezizivi_diffuse.shader"
