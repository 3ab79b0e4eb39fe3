namespace MORV.Shared;

/// <summary>The creator of a SKU that is displayed as a template.</summary>
public abstract class DefinitionCreator : ItemCreator, IHasMORVItemDefinition, IHasDescriptors, ITravelableSKU
{
    /// <summary>The descriptors by which loot tables find it.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_descriptorTIDs = [];

    public abstract int TemplateTID { get; }
    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;
    public override uint ID => (uint)TemplateTID;

    public MORVItemDefinitionTemplate? GetItemDefinition(AssetLoader loader) =>
        loader.LoadAsset<MORVItemDefinitionTemplate>(TemplateTID);

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(session.Loader.LoadAsset<TemplateObject>(TemplateTID) as ICreatesDisplayInfo, quantity);

    /// <summary>Returns what to display for an amount or a range, or null if there is no template.</summary>
    [PublicAPI]
    public MORVDisplayInfo? CreateDisplayInfo(AssetLoader loader, int minAmount, int maxAmount, BalanceDisplayType balanceDisplay) =>
        (loader.LoadAsset<TemplateObject>(TemplateTID) as ICreatesDisplayInfo)?.CreateDisplayInfo(minAmount, maxAmount, balanceDisplay);
}
