using System.Runtime.CompilerServices;

namespace MORV.Client;

/// <summary>The materials of what stands on the table, and the colours that it is painted with.</summary>
public static class SceneMaterials
{
    /// <summary>Each material is kept for as long as its picture is loaded.</summary>
    private static readonly ConditionalWeakTable<Texture, Material> sm_printed = [];

    public static Material Paper(string print) => Printed(print, shine: 0.06f, glow: 0.13f);

    public static Material Wood(string print) => Printed(print, shine: 0.14f);

    public static Material Table(string print) => Printed(print, shine: 0.32f);

    public static Material Bone(string print) => Printed(print, shine: 0.75f, relief: 4);

    /// <summary>Painted, without a print.</summary>
    public static Material Matt() => Make(null, 0.06f, 0.05f, 0);

    /// <summary>Polished metal.</summary>
    public static Material Polished() => Make(null, 0.75f, 0.08f, 0);

    /// <summary>A picture that is visible without any light.</summary>
    public static Material Backdrop(string print) => Printed(print, glow: 1);

    /// <summary>Used for lit windows, lanterns and glowing marks.</summary>
    public static Material Glowing(float glow = 2.9f) => Make(null, 0, glow, 0);

    /// <summary>Returns one of the theme's paints.</summary>
    public static Color Paint(string name) => Theme.Color($"paint.{name}");

    /// <summary>Adds a child that shows a mesh.</summary>
    public static Model AddModel(this SceneObject parent, string name, Mesh? mesh, Material material)
    {
        var model = new SceneObject(name, parent) { Layer = parent.Layer }.Add<Model>();
        model.Mesh = mesh;
        model.Materials.Add(material);
        return model;
    }

    private static Material Printed(string path, float shine = 0, float glow = 0, float relief = 0) =>
        Content.Load<Texture>(path) is { } print
            ? sm_printed.GetValue(print, _ => Make(print, shine, glow, relief))
            : Make(null, shine, glow, relief);

    private static Material Make(Texture? print, float shine, float glow, float relief)
    {
        var material = new Material("standard");
        material.SetTexture("_Print", print);
        material.SetFloat("_Shine", shine);
        material.SetFloat("_Glow", glow);
        material.SetFloat("_Relief", relief);
        return material;
    }
}
