namespace MORV.Client;

/// <summary>Removes the colour from a visual, for places on the map that are still locked.</summary>
public sealed class GrayscaleMaterialStateHelper : MaterialStateHelper
{
    public const string GRAYSCALE_ENABLE_KEYWORD = "_ENABLE_GREYSCALE";

    private bool m_showingGrayscale;

    public override bool ShouldUseCreatedMaterial() => m_showingGrayscale;

    /// <summary>Switches the effect on or off. If the visual has no renderers, nothing changes.</summary>
    public void SetGrayscale(bool value)
    {
        if (value)
            VerifyCreatedMaterialsAvailable();
        if (ObjectMaterials.Count == 0)
            return;

        foreach (var info in ObjectMaterials)
            info.Values.SetKeyword(GRAYSCALE_ENABLE_KEYWORD, value);
        m_showingGrayscale = value;
        CheckForRestore();
    }

    protected override void Restore(MaterialValues values) => values.SetKeyword(GRAYSCALE_ENABLE_KEYWORD, false);
}
