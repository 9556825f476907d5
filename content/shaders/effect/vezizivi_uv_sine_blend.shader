# Water and mist that swing and glide.
texture _MainTex white
color _Color 1 1 1 1
vector _Speed 0 0.2
vector _Wave 0.02 6

shader VeZizivi/UV/Sine_Blend
queue 3000
pass 
blend alpha
cull none
depth read
program effect.glsl SINE
