namespace MORV.Shared;

/// <summary>A template that belongs to a shop: a store, a catalogue, an item or an offer bundle.</summary>
public interface IShopAssetTemplate
{
    [PublicAPI] int TID { get; }
}

/// <summary>Something with tags. A tag is a word that stores can use for sorting, or a word followed by a value, such as "vip3".</summary>
public interface ITaggedItem
{
    /// <summary>Null if there are none.</summary>
    IReadOnlyList<string>? Tags { get; }
}
