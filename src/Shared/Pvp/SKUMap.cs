namespace MORV.Shared;

/// <summary>Replaces products with others.</summary>
public sealed class SKUMap : AutoPropertyBase
{
    [ReorderableListField] public List<Entry> m_entries = [];

    /// <returns>Null if the product isn't replaced.</returns>
    public string? RemapID(string? id) => string.IsNullOrEmpty(id) ? null : m_entries.Find(entry => entry.InputID == id)?.OutputID;

    public sealed class Entry : SingleLineAutoProperty
    {
        [SKU] private readonly string m_inputID = "";
        [SKU] private readonly string m_outputID = "";

        public string InputID => m_inputID;
        public string OutputID => m_outputID;
    }
}
