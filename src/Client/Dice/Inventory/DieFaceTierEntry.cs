namespace MORV.Client;

/// <summary>One of a die's basic faces, with what it is worth now and after an upgrade.</summary>
public sealed class DieFaceTierEntry : Component
{
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label? m_faceName;
    [FromLayout] private readonly Label m_strengthText = null!;
    [FromLayout] private readonly SceneObject? m_upgradeAnchor;
    [FromLayout] private readonly Label? m_upgradeStrengthText;
    [FromLayout] private readonly Animator? m_animator;

    /// <summary>The effect that is played when the face has become stronger.</summary>
    [FromLayout] private readonly SceneObject? m_vfx;

    public Image Icon => m_icon;
    public Label? FaceName => m_faceName;
    public Label StrengthText => m_strengthText;
    public Label? UpgradeStrengthText => m_upgradeStrengthText;

    public void EnableUpgradeSection(bool show) => m_upgradeAnchor?.IsActive = show;

    public void AnimateUpgrade()
    {
        UIUtils.SetTrigger(m_animator, "tUpgrade");
        m_vfx?.IsActive = false; // switched off first, so that it starts from the beginning
        m_vfx?.IsActive = true;
    }

    protected override void OnDeactivated() => m_vfx?.IsActive = false;
}
