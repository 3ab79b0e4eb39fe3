namespace MORV.Shared;

/// <summary>Items that were retired, and what takes their place in a player's inventory.</summary>
[CreateETLObjectType("datamigrationsettings")]
public sealed class DataMigrationSettings : TemplateObject
{
    public const string PATH = "settings/data-migration";

    [ReorderableListField] private readonly List<ItemRemapData> m_itemRemaps = [];

    public IReadOnlyList<ItemRemapData> ItemRemaps => m_itemRemaps;
}

/// <summary>One retired item.</summary>
public sealed class ItemRemapData : SingleLineAutoProperty
{
    [TemplateIDField(typeof(InventoryItemTemplate))] private readonly int m_fromItem;
    [TemplateIDField(typeof(InventoryItemTemplate))] private readonly int m_toItem;

    public int FromItem => m_fromItem;
    public int ToItem => m_toItem;

    public bool IsValid() => m_fromItem != 0 && m_toItem != 0;
}
