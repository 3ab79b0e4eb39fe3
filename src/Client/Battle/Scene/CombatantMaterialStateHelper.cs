namespace MORV.Client;

/// <summary>Fades a fighter's figure, and draws a rim of light around it, which also falls on its print.</summary>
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

    /// <summary>Half gone and lit up it would look like a ghost.</summary>
    protected override void OnFadeStarted() => SetOutlined(false);

    /// <summary>Only the paper: the foot stays as it is.</summary>
    private void Show(float glow)
    {
        if (ObjectMaterials is [var paper, ..])
            paper.Values.SetFloat(GLOW_PROPERTY_NAME, glow);
    }
}
