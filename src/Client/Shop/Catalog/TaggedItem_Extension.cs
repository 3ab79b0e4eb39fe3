using System.Globalization;

namespace Platform.Store;

/// <summary>An item whose tags are cached after they have been read.</summary>
public interface ITaggedItemCached : ITaggedItem
{
    ItemTagCache ItemTagCache { get; }
}

/// <summary>Reads tags. A tag is a word that counts by itself, or one that is followed by a value, such as "vip3". A missing item has none.</summary>
[PublicAPI]
public static class TaggedItem_Extension
{
    private const NumberStyles FLOAT = NumberStyles.Float | NumberStyles.AllowThousands;

    public static IEnumerable<string> SafeGetTags(this ITaggedItem? item) => item?.Tags ?? [];

    public static ItemTagCache? GetCache(this ITaggedItem? item) => (item as ITaggedItemCached)?.ItemTagCache;

    /// <returns>The text after the prefix in the first tag that begins with it, or null if none does.</returns>
    public static string? GetTag(this ITaggedItem? item, string prefix) =>
        item.SafeGetTags().FirstOrDefault(tag => tag.StartsWith(prefix, StringComparison.Ordinal))?[prefix.Length..];

    public static bool HasTag(this ITaggedItem? item, string prefix)
    {
        if (item.GetCache()?.IsCached(prefix) == true)
            return true;
        var value = item.GetTag(prefix);
        if (value == "")
            item.GetCache()?.CacheTag(prefix);
        return value is not null;
    }

    public static string? GetTagAsString(this ITaggedItem? item, string prefix) => item.GetTagAs(prefix, text => text);

    /// <summary>Returns 0 if the value isn't a number.</summary>
    public static int GetTagAsInt(this ITaggedItem? item, string prefix) =>
        item.GetTagAs(prefix, text => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0);

    /// <inheritdoc cref="GetTagAsInt"/>
    public static float GetTagAsFloat(this ITaggedItem? item, string prefix) =>
        item.GetTagAs(prefix, text => float.TryParse(text, FLOAT, CultureInfo.InvariantCulture, out var number) ? number : 0);

    private static T? GetTagAs<T>(this ITaggedItem? item, string prefix, Func<string, T> read)
    {
        var cache = item.GetCache();
        if (cache?.IsCached<T>(prefix) == true)
            return cache.GetFromCache<T>(prefix);
        if (item.GetTag(prefix) is not { Length: > 0 } text)
            return default;
        var value = read(text);
        cache?.CacheTag(prefix, value);
        return value;
    }
}

/// <summary>The values of tags that were already read, each with the type that was requested.</summary>
public sealed class ItemTagCache
{
    private readonly Dictionary<(string Prefix, Type Type), object?> m_values = [];

    /// <summary>Caches a tag without a value.</summary>
    public void CacheTag(string prefix) => m_values[(prefix, typeof(NullCache))] = null;

    public void CacheTag<T>(string prefix, T value) => m_values[(prefix, typeof(T))] = value;

    public T? GetFromCache<T>(string prefix) => m_values.GetValueOrDefault((prefix, typeof(T))) is T value ? value : default;

    /// <summary>Whether the tag is cached, with any type.</summary>
    public bool IsCached(string prefix) => m_values.Keys.Any(key => key.Prefix == prefix);

    public bool IsCached<T>(string prefix) => m_values.ContainsKey((prefix, typeof(T)));

    /// <summary>Used as the type of a tag without a value.</summary>
    private static class NullCache;
}
