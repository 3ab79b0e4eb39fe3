namespace MORV.Shared;

/// <summary>Replaces products with others.</summary>
public sealed class SKUMap : AutoPropertyBase
{
    [ReorderableListField] public List<Entry> m_entries = [];

    /// <returns>Null if the product isn't replaced.</returns>
    public string? RemapID(string? id) => string.IsNullOrEmpty(id) ? null : m_entries.Find(entry => entry.m_inputID == id)?.m_outputID;

    public sealed class Entry : SingleLineAutoProperty
    {
        [SKU] public string m_inputID = "";
        [SKU] public string m_outputID = "";
    }
}
