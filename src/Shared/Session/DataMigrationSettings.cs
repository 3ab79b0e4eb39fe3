namespace MORV.Shared;

/// <summary>Retired items, and the items that replace them in players' inventories.</summary>
[CreateETLObjectType("datamigrationsettings")]
public sealed class DataMigrationSettings : TemplateObject
{
    public const string PATH = "settings/data-migration";

    [ReorderableListField] private readonly List<ItemRemapData> m_itemRemaps = [];

    public IReadOnlyList<ItemRemapData> ItemRemaps => m_itemRemaps;
}

/// <summary>A retired item and its replacement.</summary>
public sealed class ItemRemapData : SingleLineAutoProperty
{
    [TemplateIDField(typeof(InventoryItemTemplate))] private readonly int m_fromItem;
    [TemplateIDField(typeof(InventoryItemTemplate))] private readonly int m_toItem;

    public int FromItem => m_fromItem;
    public int ToItem => m_toItem;

    public bool IsValid() => m_fromItem != 0 && m_toItem != 0;
}
