namespace MORV.Shared;

/// <summary>A list of what a store may sell.</summary>
public sealed class MORVCatalogDefinitionTemplate : TemplateObject
{
    public List<CatalogEntry> m_contents = [];

    /// <summary>What a purchase from it adds to the player's VIP experience.</summary>
    public int m_vipPoints;

    public int VipPoints => m_vipPoints;
}

/// <summary>One product of a catalogue, with its price.</summary>
public sealed class CatalogEntry : IWeightedData
{
    [TemplateIDField(typeof(MORVItemDefinitionTemplate), Required = true)] public int m_gameItemID;
    public int m_quantity = 1;

    /// <summary>Names the entry in the player's records.</summary>
    public string m_bundleSKU = "";

    /// <summary>How likely it is to be put on show.</summary>
    public float m_weight = 1;

    /// <summary>The SKUs that it is paid with; none: it is free.</summary>
    public List<string> m_currencyTypes = [];

    /// <summary>With one currency the price of each purchase in turn; with several, one price for each.</summary>
    public List<float> m_costPerPurchase = [];

    /// <summary>Its place on the shelf. Of entries with the same place, that of the highest priority is shown.</summary>
    public int m_positionOverride;

    public int m_priority;

    public float Weight => m_weight;
}
