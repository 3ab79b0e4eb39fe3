using Engine;

namespace Desktop.Rendering;

/// <summary>Reads the properties of a renderer's material. The renderer's own values take precedence.</summary>
internal static class MaterialReader
{
    /// <summary>Whether this is a model that is lit and casts a shadow. Models with other shaders are drawn flat, like particles.</summary>
    public static bool IsLit(Renderer renderer) => renderer is Model && Shader(renderer) is not ("particle" or "distort");

    public static string? Shader(Renderer renderer) => MaterialOf(renderer)?.Shader;

    public static bool Fades(Renderer renderer) => Has(renderer, "_ENABLE_ALPHA");

    public static float Opacity(Renderer renderer) => Math.Clamp(Number(renderer, "_Alpha") * Number(renderer, "_FadeOpacity"), 0, 1);

    public static float Number(Renderer renderer, string name) =>
        renderer.Values.Has(name, out Vector4 own) ? own.X : MaterialOf(renderer)?.GetFloat(name) ?? renderer.Values.GetFloat(name);

    public static Texture? Picture(Renderer renderer, string name)
    {
        if (!renderer.Values.Has(name, out Texture? found)) MaterialOf(renderer)?.Has(name, out found);
        return found.OrNone();
    }

    public static bool Has(Renderer renderer, string keyword) =>
        renderer.Values.HasKeyword(keyword) || MaterialOf(renderer)?.HasKeyword(keyword) == true || App.Current.World.Keywords.Contains(keyword);

    private static Material? MaterialOf(Renderer renderer) => renderer.Materials.Count > 0 ? renderer.Materials[0].OrNone() : null;
}
