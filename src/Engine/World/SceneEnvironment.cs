namespace Engine;

/// <summary>Light, sky and fog, which are the same for all cameras.</summary>
public static class SceneEnvironment
{
    private static EnvironmentSettings Settings => App.Current.World.Environment;

    /// <summary>Light that comes from everywhere.</summary>
    public static Color Ambient { get => Settings.Ambient; set => Settings.Ambient = value; }

    /// <summary>The colour behind everything, for cameras without a background of their own.</summary>
    public static Color Sky { get => Settings.Sky; set => Settings.Sky = value; }

    /// <summary>The colour that distant things fade into. If start and end are both 0, there is no fog.</summary>
    public static Color Fog { get => Settings.Fog; set => Settings.Fog = value; }
    public static float FogStart { get => Settings.FogStart; set => Settings.FogStart = value; }
    public static float FogEnd { get => Settings.FogEnd; set => Settings.FogEnd = value; }

    /// <summary>How much light the picture takes in.</summary>
    public static float Exposure { get => Settings.Exposure; set => Settings.Exposure = value; }

    /// <summary>How dark the corners of the picture are, 0 to 1.</summary>
    public static float Vignette { get => Settings.Vignette; set => Settings.Vignette = value; }

    /// <summary>Whether the corners are darkened at all. If false, <see cref="Vignette"/> has no effect.</summary>
    public static bool ShowsVignette { get => Settings.ShowsVignette; set => Settings.ShowsVignette = value; }
}

/// <summary>The values behind <see cref="SceneEnvironment"/>. Each app starts with these defaults.</summary>
internal sealed class EnvironmentSettings
{
    public Color Ambient = new(0.23f, 0.2f, 0.27f), Sky = new(0, 0, 0), Fog = new(0, 0, 0);
    public float FogStart, FogEnd, Exposure = 1, Vignette;
    public bool ShowsVignette = true;
}
