namespace MORV.Shared;

/// <summary>A product: something with a SKU that can be granted, sold and shown.</summary>
public abstract class MORVItemDefinitionTemplate : ItemDefinitionTemplate, IHasAppearance, ICreatesDisplayInfo
{
    private readonly AppearanceComponent? m_appearance;

    public AppearanceComponent? Appearance => m_appearance;

    /// <summary>Creates the display info of a product, or returns null if the id isn't that of a product.</summary>
    [PublicAPI]
    public static MORVDisplayInfo? GetDisplayInfoFromTemplate(AssetLoader loader, int itemTID) =>
        loader.LoadAsset<MORVItemDefinitionTemplate>(itemTID)?.CreateDisplayInfo(1);

    public MORVDisplayInfo CreateDisplayInfo(int amount, BalanceDisplayType balanceDisplay = BalanceDisplayType.Default) =>
        CreateDisplayInfo(amount, amount, balanceDisplay);

    public virtual MORVDisplayInfo CreateDisplayInfo(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay) =>
        new AppearanceDisplayInfo(this, m_appearance).Showing(minAmount, maxAmount, balanceDisplay);
}
