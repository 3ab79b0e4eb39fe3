using Platform.GameDataSheet;

namespace MORV.Shared;

/// <summary>The items that a store can sell.</summary>
[DataSheet("catalogDefinitions", "templateName")]
[DataSheetListLayout("contents", "contentsIndex", "contentsRootData")]
[CreateETLObjectType("catalogdefinition")]
public abstract class CatalogDefinitionTemplate : TemplateObject, ISegmentNotificationReceiver, IShopAssetTemplate
{
    [DataSheetField("contents")] [ReorderableListField] public List<CatalogEntry> m_contents = [];

    public IReadOnlyList<CatalogEntry> Contents => m_contents ?? [];

    public CatalogEntry? GetCatalogEntry(string? bundleSKU) =>
        string.IsNullOrEmpty(bundleSKU) ? null : Contents.FirstOrDefault(entry => entry?.BundleSKU == bundleSKU);

    public virtual void OnOverridesApplied(string segment)
    {
        foreach (var entry in Contents)
            entry?.OnOverridesApplied(segment);
    }
}
