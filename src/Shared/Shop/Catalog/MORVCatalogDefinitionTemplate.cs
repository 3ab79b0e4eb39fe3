namespace MORV.Shared;

/// <summary>The game's own kind of catalogue.</summary>
public sealed class MORVCatalogDefinitionTemplate : CatalogDefinitionTemplate
{
    /// <summary>What each purchase from it adds to the player's VIP experience, beside what the price itself brings.</summary>
    [DataSheetField("vipPoints")] public int m_vipPoints;

    public int VipPoints => m_vipPoints;
}
