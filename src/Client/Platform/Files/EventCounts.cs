using Counts = System.Collections.Generic.Dictionary<string, int>;

namespace Platform.Utility;

/// <summary>Counts how often events have happened to a player on this device. The stored number is that of the next occurrence.</summary>
public static class EventCounts
{
    public const string PREFIX = "EventCounts_";
    public const int FIRST_VALUE = 1, NOT_PRESENT = -1;

    [PublicAPI]
    public static IReadOnlyDictionary<string, int> GetEventCounts(string cid) => GetFromCID(cid) ?? [];

    public static int GetCount(string cid, string name) => GetFromCID(cid)?.GetValueOrDefault(name, FIRST_VALUE) ?? NOT_PRESENT;

    /// <returns>The number of this occurrence, which is 1 for the first.</returns>
    public static int IncrementCount(string cid, string name)
    {
        var ordinal = Math.Max(GetCount(cid, name), FIRST_VALUE);
        SetCount(cid, name, ordinal + 1);
        return ordinal;
    }

    /// <param name="count">If below 1, the event is removed, and the method returns whether it was known.</param>
    public static bool SetCount(string cid, string name, int count)
    {
        var counts = GetFromCID(cid) ?? [];
        var wasKnown = counts.Remove(name);
        if (count >= FIRST_VALUE)
            counts[name] = count;
        JsonCache<Counts>.SaveToStorage(counts, PREFIX, cid);
        return count >= FIRST_VALUE || wasKnown;
    }

    public static bool ResetAll(string cid) => JsonCache<Counts>.Delete(PREFIX, cid);

    public static Counts? GetFromCID(string cid) => JsonCache<Counts>.GetFromCID(PREFIX, cid);
}
