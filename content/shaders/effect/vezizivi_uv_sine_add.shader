#include "npc/vezizivi_uv_sine_add.shader"
