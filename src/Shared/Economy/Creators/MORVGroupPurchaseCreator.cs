namespace MORV.Shared;

/// <summary>A single SKU that grants several others. All of them are displayed.</summary>
public class MORVGroupPurchaseCreator : ItemCreator, ITravelableSKU
{
    [TemplateIDField(typeof(GroupPurchaseTemplate), Required = true)] public int m_groupPurchaseTID;

    /// <summary>The source under which the contents are granted; null to keep that of the grant.</summary>
    protected virtual string? Source => null;

    public GroupPurchaseTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<GroupPurchaseTemplate>(m_groupPurchaseTID);

    /// <summary>Returns the contents of a single purchase, whatever the quantity.</summary>
    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        AccountingHelpers.GetDisplayInfos(session, GetTemplate(session.Loader)?.Contents);

    /// <summary>Returns the contents that can be animated, whatever the amount.</summary>
    public IReadOnlyList<DisplayInfo> CreateDisplayInfoForTravelEffect(GameSession session, int amount) =>
    [
        .. (GetTemplate(session.Loader)?.Contents ?? []).Where(item => item is { Amount: > 0 }).SelectMany(item =>
            session.ItemFactory.GetCreator<ITravelableSKU>(item.ID)?.CreateDisplayInfoForTravelEffect(session, item.Amount) ?? []),
    ];

    public override void Grant(GrantContext context, int amount) =>
        (context.ForContents(this, m_groupPurchaseTID) with { Source = Source ?? context.Source })
            .Grant(GetTemplate(context.Session.Loader)?.Contents, times: amount);
}

/// <summary>Several products that are bought as one.</summary>
public sealed class GroupPurchaseTemplate : MORVItemDefinitionTemplate
{
    [ReorderableListField] public List<SKUAmount> m_contents = [];

    /// <summary>The descriptor that is shown instead of a list of the contents; 0 to show the list.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_displayDescriptorTID;

    public IReadOnlyList<SKUAmount> Contents => m_contents;
}
