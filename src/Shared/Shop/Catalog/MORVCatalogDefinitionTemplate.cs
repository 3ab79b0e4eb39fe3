namespace MORV.Shared;

/// <summary>A catalogue with the additional settings of this game.</summary>
public sealed class MORVCatalogDefinitionTemplate : CatalogDefinitionTemplate
{
    /// <summary>The VIP experience for each item bought from this catalogue. Free items give none.</summary>
    [DataSheetField("vipPoints")] private readonly int m_vipPoints;

    public int VipPoints => m_vipPoints;
}
