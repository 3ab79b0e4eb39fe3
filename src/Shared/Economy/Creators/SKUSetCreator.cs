namespace MORV.Shared;

/// <summary>A single SKU that grants several others, but is displayed as one thing.</summary>
public sealed class SKUSetCreator : DefinitionCreator
{
    [TemplateIDField(typeof(SKUSetTemplate), Required = true)] public int m_skuSetTemplateTID;

    public override int TemplateTID => m_skuSetTemplateTID;

    public SKUSetTemplate? GetSKUSet(AssetLoader loader) => loader.LoadAsset<SKUSetTemplate>(m_skuSetTemplateTID);

    public override void Grant(GrantContext context, int amount) =>
        context.ForContents(this, m_skuSetTemplateTID).Grant(GetSKUSet(context.Session.Loader)?.SKUs, times: amount);
}

/// <summary>Several products under one name and picture.</summary>
public sealed class SKUSetTemplate : MORVItemDefinitionTemplate
{
    [ReorderableListField] public List<SKUAmount> m_skus = [];

    public IReadOnlyList<SKUAmount> SKUs => m_skus;

    [PublicAPI] public int SKUCount => m_skus.Count;
}
