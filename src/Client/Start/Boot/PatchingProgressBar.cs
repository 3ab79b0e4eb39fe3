namespace MORV.Client;

/// <summary>Shows the progress of the boot's downloads.</summary>
public sealed class PatchingProgressBar : Component
{
    [FromLayout] private readonly Image m_bar = null!;
    [FromLayout] private readonly Label m_label = null!;

    public Image Bar => m_bar;

    /// <summary>Its text has the placeholders CUR and MAX.</summary>
    public Label Label => m_label;

    /// <summary>The whole bar, to show or hide it.</summary>
    public SceneObject Anchor => Owner;
}
