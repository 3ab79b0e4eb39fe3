namespace MORV.Shared;

/// <summary>Puts one product in the place of another.</summary>
public sealed class SKUMap : AutoPropertyBase
{
    [ReorderableListField] public List<Entry> m_entries = [];

    /// <returns>Null: it stays what it is.</returns>
    public string? RemapID(string? id) => string.IsNullOrEmpty(id) ? null : m_entries.Find(entry => entry.m_inputID == id)?.m_outputID;

    public sealed class Entry : SingleLineAutoProperty
    {
        [SKU] public string m_inputID = "";
        [SKU] public string m_outputID = "";
    }
}
