# Whole pictures: what lies behind an open screen, and what happens to the picture of a camera.
texture _MainTex white

shader VeZizivi/Screen/Full
queue 3100
color _Color 1 1 1 1
float _Subtract 1
pass
blend premultiplied
depth off
program cover.glsl SUBTRACT

shader VeZizivi/Screen/Transparent_Full
queue 3000
color _Color 1 1 1 1
float _AlphaCon 1
pass
blend premultiplied
depth off
program cover.glsl FADE

shader VeZizivi/Screen/Diffuse/Full_TwoTexture
queue 3000
color _Color 1 1 1 1
float _AlphaCon 1
texture _SceneTex 0 0 0 0
texture _Fisheye 0 0 0 0
pass
blend premultiplied
depth off
program cover.glsl FADE VIGNETTE

shader VeZizivi/Blur
vector _Parameter 1
texture _Scene 0 0 0 0
pass
depth off
program blur.glsl SMALLER
pass
depth off
program blur.glsl ACROSS
pass
depth off
program blur.glsl ALONG
pass
depth off
program blur.glsl OVER

shader VeZizivi/Bloom
also Hidden/MobileBloom1
vector _Parameter 0 0 0 0.5
color _ColorMix 1 1 1 1
pass
blend softadd
depth off
program bloom.glsl GLOW
pass
depth off
program bloom.glsl BRIGHT
pass
depth off
program bloom.glsl ACROSS
pass
depth off
program bloom.glsl ALONG
pass
blend softadd
depth off
program bloom.glsl GLOW
pass
depth off
program bloom.glsl BRIGHT PAIN

shader Hidden/MobileBloom2
vector _Parameter 0 0 0.75 2.8
vector _OffsetsA
vector _OffsetsB
pass
blend softadd
depth off
program bloom.glsl GLOW
pass
depth off
program bloom.glsl FOUR LIMIT
pass
depth off
program bloom.glsl FOUR

shader VeZizivi/TiltShiftHdrLensBlur
float _Iteration 0.5
vector offsets
texture _Soft 0 0 0 0
pass
blend alpha
depth off
program focus.glsl TILT LAY
pass
depth off
program focus.glsl TILT

shader VeZizivi/DOF/SeparableWeightedBlurDepthOfField
vector offsets
vector _CurveParams 0 0 0.5 0.5
texture _Scene 0 0 0 0
texture _TapLow 0 0 0 0
texture _TapMedium 0 0 0 0
pass
depth off
program focus.glsl LINE
pass
depth off
program focus.glsl GATHER
pass
depth off
program focus.glsl LINE

shader VeZizivi/DOF/DepthOfField
vector _CurveParams
vector _Range 0.3 1000 0 0
texture _Depth white
pass
blend alpha
depth off
program focus.glsl FOCUS
pass
depth off
program focus.glsl DISTANCE
pass
depth off
program focus.glsl SMALLER
pass
blend premultiplied
depth off
program focus.glsl SAME
pass
depth off
program focus.glsl SPOTS

shader VeZizivi/DOF/Bokeh
vector _Size 0.02 0.03 0 0
pass
blend alpha
cull none
depth off
program bokeh.glsl

shader VeZizivi/FogOfWar/Diffuse
matrix _Inverse
vector _Pos
vector _Params
vector _Pass
float _AlphaCon 1
texture _PassTex white
pass
blend alpha
depth off
program fogofwar.glsl
