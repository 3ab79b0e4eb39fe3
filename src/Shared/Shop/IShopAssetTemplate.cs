namespace MORV.Shared;

/// <summary>A template that a shop works with: a store, a catalogue, an item, an offer bundle.</summary>
public interface IShopAssetTemplate
{
    int TID { get; }
}

/// <summary>Something with tags: words that a store can sort by, or a word with a value, as "vip3".</summary>
public interface ITaggedItem
{
    /// <summary>Null: it has none.</summary>
    IReadOnlyList<string>? Tags { get; }
}
