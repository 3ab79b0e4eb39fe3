/// <summary>Additional methods for dictionaries.</summary>
[PublicAPI]
public static class Dictionary_Extension
{
    /// <summary>Copies all entries into the dictionary. Existing keys are overwritten.</summary>
    public static void MergeRange<TKey, TValue>(this IDictionary<TKey, TValue> mergeInto, IEnumerable<KeyValuePair<TKey, TValue>>? mergeFrom)
    {
        foreach (var (key, value) in mergeFrom ?? [])
            mergeInto[key] = value;
    }

    /// <returns>How many entries were removed.</returns>
    public static int RemoveAll<TKey, TValue>(this IDictionary<TKey, TValue>? dictionary, Func<KeyValuePair<TKey, TValue>, bool> match) =>
        dictionary?.Where(match).ToList().Count(pair => dictionary.Remove(pair.Key)) ?? 0;
}
