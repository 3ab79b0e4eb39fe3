namespace MORV.Client;

/// <summary>How far the boot's downloads are.</summary>
public sealed class PatchingProgressBar : Component
{
    private readonly Image m_bar = null!;
    private readonly Label m_label = null!;

    public Image Bar => m_bar;

    /// <summary>Takes "CUR" and "MAX".</summary>
    public Label Label => m_label;

    /// <summary>Shows or hides all of it.</summary>
    public SceneObject Anchor => Owner;
}
