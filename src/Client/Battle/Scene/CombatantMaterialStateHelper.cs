namespace MORV.Client;

/// <summary>Fades a fighter's figure, and highlights it with a glowing outline and a brighter print.</summary>
public sealed class CombatantMaterialStateHelper : FadeMaterialStateHelper
{
    private const string GLOW_PROPERTY_NAME = "_Glow";
    private const float USUAL_GLOW = 0.13f, OUTLINED_GLOW = 0.3f;

    private bool m_outlined;

    public override bool ShouldUseCreatedMaterial() => m_outlined || base.ShouldUseCreatedMaterial();

    public void SetOutlined(bool value)
    {
        if (value == m_outlined)
            return;
        m_outlined = value;
        m_appearanceVisual?.Owner.Get<PaperFigure>()?.SetOutlined(value);
        if (!value)
        {
            Show(USUAL_GLOW);
            CheckForRestore();
            return;
        }
        VerifyCreatedMaterialsAvailable();
        Show(OUTLINED_GLOW);
    }

    public override void Deinit()
    {
        SetOutlined(false);
        base.Deinit();
    }

    /// <summary>Removes the outline, because a half transparent, glowing figure would look like a ghost.</summary>
    protected override void OnFadeStarted() => SetOutlined(false);

    /// <summary>Sets the glow of the paper. The figure's foot isn't affected.</summary>
    private void Show(float glow)
    {
        if (ObjectMaterials is [var paper, ..])
            paper.Values.SetFloat(GLOW_PROPERTY_NAME, glow);
    }
}
