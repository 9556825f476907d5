# Light that swings and glides.
texture _MainTex white
color _Color 1 1 1 1
vector _Speed 0 0.2
vector _Wave 0.02 6

shader VeZizivi/UV/Sine_Add
queue 3000
pass 
blend add
cull none
depth read
program effect.glsl SINE
