namespace MORV.Shared;

/// <summary>One SKU that grants several, and is shown as all of them.</summary>
public class MORVGroupPurchaseCreator : ItemCreator, ITravelableSKU
{
    [TemplateIDField(typeof(GroupPurchaseTemplate), Required = true)] public int m_groupPurchaseTID;

    /// <summary>The source that its contents are granted under; null: that of the grant.</summary>
    protected virtual string? Source => null;

    public GroupPurchaseTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<GroupPurchaseTemplate>(m_groupPurchaseTID);

    /// <summary>The contents of one, whatever the quantity.</summary>
    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        AccountingHelpers.GetDisplayInfos(session, GetTemplate(session.Loader)?.Contents);

    /// <summary>Those of its contents that can fly, whatever the amount.</summary>
    public IReadOnlyList<DisplayInfo> CreateDisplayInfoForTravelEffect(GameSession session, int amount) =>
    [
        .. (GetTemplate(session.Loader)?.Contents ?? []).Where(item => item is { Amount: > 0 }).SelectMany(item =>
            session.ItemFactory.GetCreator<ITravelableSKU>(item.ID)?.CreateDisplayInfoForTravelEffect(session, item.Amount) ?? []),
    ];

    public override void Grant(GrantContext work, int amount) =>
        (work.ForContents(this) with { SourceTID = m_groupPurchaseTID, Source = Source ?? work.Source })
            .Grant(GetTemplate(work.Session.Loader)?.Contents, times: amount);
}

/// <summary>Several products that are bought as one.</summary>
public sealed class GroupPurchaseTemplate : MORVItemDefinitionTemplate
{
    [ReorderableListField] public List<SKUAmount> m_contents = [];

    /// <summary>Explains it in place of a list of its contents; 0: the list does.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_displayDescriptorTID;

    public IReadOnlyList<SKUAmount> Contents => m_contents;
}
