namespace MORV.Shared;

/// <summary>One SKU that grants several, and is shown as one thing.</summary>
public sealed class SKUSetCreator : DefinitionCreator
{
    [TemplateIDField(typeof(SKUSetTemplate), Required = true)] public int m_skuSetTemplateTID;

    public override int TemplateTID => m_skuSetTemplateTID;

    public SKUSetTemplate? GetSKUSet(AssetLoader loader) => loader.LoadAsset<SKUSetTemplate>(m_skuSetTemplateTID);

    public override void Grant(GrantContext work, int amount) =>
        (work.ForContents(this) with { SourceTID = m_skuSetTemplateTID }).Grant(GetSKUSet(work.Session.Loader)?.SKUs, times: amount);
}

/// <summary>Several products under one name and picture.</summary>
public sealed class SKUSetTemplate : MORVItemDefinitionTemplate
{
    [ReorderableListField] public List<SKUAmount> m_skus = [];

    public IReadOnlyList<SKUAmount> SKUs => m_skus;

    public int SKUCount => m_skus.Count;
}
