// Blurs a picture in the distance and at the bottom by mixing it with its blurred copy. Then sharpens it, adds fog and grades its colours.
in vec2 uv;
uniform sampler2D Picture;
uniform sampler2D _BlurTex;
uniform sampler2D _FogTex;
uniform sampler2D Depth;
uniform vec4 _MaskParams;   // x, y: height and sharpness of the blurred strip at the bottom; z: ten times the blurred part of the depth, w: its sharpness
uniform vec4 _BlurParams;   // z: strength of the blur, w: factor for it at the bottom
uniform vec4 _ImgParams;    // brightness - 1, contrast, saturation
uniform vec4 _EdgeParams;   // x: strength of the sharpening, w: how much fog reduces it
uniform vec4 _CurveParams;  // how much earlier the blur begins at the sides: x in depth, y at the bottom
uniform vec4 _FogParams;    // x, y: the depths where the fog begins and is complete; z, w: additional fog at the top and at the bottom
uniform vec4 _ClipParams;   // the camera's near and far planes
uniform vec4 Keywords;      // ENABLE_FOG, EDGEDEBUG, BLURDEBUG
out vec4 color;

void main()
{
    float near = _ClipParams.x, far = _ClipParams.y;
    float depth = near / (far - texture(Depth, uv).r * (far - near));
    float side = pow(abs(uv.x * 2.0 - 1.0), 2.0);
    float distant = clamp((depth + side * _CurveParams.x - 1.0 + _MaskParams.z / 10.0) * _MaskParams.w, 0.0, 1.0);
    float low = clamp((_MaskParams.x + side * _CurveParams.y - uv.y) * _MaskParams.y, 0.0, 1.0) * _BlurParams.w;
    float blur = clamp(max(distant, low) * _BlurParams.z, 0.0, 1.0);

    float deep = clamp((depth - _FogParams.x) / max(_FogParams.y - _FogParams.x, 1e-4) + mix(_FogParams.w, _FogParams.z, uv.y), 0.0, 1.0);
    vec4 fog = texture(_FogTex, vec2(deep, 0.5)) * Keywords.x;
    vec3 sharp = texture(Picture, uv).rgb, soft = texture(_BlurTex, uv).rgb;
    vec3 edge = (sharp - soft) * _EdgeParams.x * 0.1 * (1.0 - fog.a * _EdgeParams.w);
    vec3 picture = mix(mix(sharp + edge, soft, blur), fog.rgb, fog.a * deep);

    picture = mix(vec3(dot(picture, vec3(0.3, 0.6, 0.1))), picture, _ImgParams.z);
    picture = (picture - 0.5) * _ImgParams.y + 0.5 + _ImgParams.x;
    color = vec4(Keywords.z > 0.0 ? vec3(blur) : Keywords.y > 0.0 ? abs(edge) * 10.0 : picture, 1);
}
