namespace MORV.Shared;

/// <summary>A catalogue with the additional settings of this game.</summary>
public sealed class MORVCatalogDefinitionTemplate : CatalogDefinitionTemplate
{
    /// <summary>The VIP experience for each purchase from this catalogue, in addition to that for the price.</summary>
    [DataSheetField("vipPoints")] public int m_vipPoints;

    public int VipPoints => m_vipPoints;
}
