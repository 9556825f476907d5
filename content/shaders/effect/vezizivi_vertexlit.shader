#include "npc/vezizivi_vertexlit.shader"
