namespace Engine;

/// <summary>The kinds of value that a clip can animate, each as up to four numbers. They are looked up by name.</summary>
[PublicAPI("for reflection")]
internal static class Vector4Converter
{
    public static Vector4 Of(float value) => new(value, 0, 0, 0);
    public static Vector4 Of(int value) => new(value, 0, 0, 0);
    public static Vector4 Of(bool value) => new(value ? 1 : 0, 0, 0, 0);
    public static Vector4 Of(Vector2 value) => new(value, 0, 0);
    public static Vector4 Of(Vector3 value) => new(value, 0);
    public static Vector4 Of(Color value) => new(value.R, value.G, value.B, value.A);

    public static float ToSingle(Vector4 value) => value.X;
    public static int ToInt32(Vector4 value) => (int)MathF.Round(value.X);
    public static bool ToBoolean(Vector4 value) => value.X >= 0.5f;
    public static Vector2 ToVector2(Vector4 value) => new(value.X, value.Y);
    public static Vector3 ToVector3(Vector4 value) => new(value.X, value.Y, value.Z);
    public static Color ToColor(Vector4 value) => new(value.X, value.Y, value.Z, value.W);
}
