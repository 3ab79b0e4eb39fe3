namespace MORV.Client;

/// <summary>Removes the colour from a visual, for places on the map that are still locked.</summary>
public sealed class GrayscaleMaterialStateHelper : MaterialStateHelper
{
    public const string GRAYSCALE_ENABLE_KEYWORD = "_ENABLE_GREYSCALE";

    private bool m_showingGrayscale;

    public override bool ShouldUseCreatedMaterial() => m_showingGrayscale;

    public void SetGrayscale(bool value)
    {
        m_showingGrayscale = value;
        if (!value)
        {
            CheckForRestore();
            return;
        }

        VerifyCreatedMaterialsAvailable();
        foreach (var info in ObjectMaterials)
            info.Values.SetKeyword(GRAYSCALE_ENABLE_KEYWORD, true);
    }

    protected override void Restore(MaterialValues values) => values.SetKeyword(GRAYSCALE_ENABLE_KEYWORD, false);
}
