using Counts = System.Collections.Generic.Dictionary<string, int>;

namespace Platform.Utility;

/// <summary>How often things have happened to a player on this device. Kept is the number that the next time will get.</summary>
public static class EventCounts
{
    public const string PREFIX = "EventCounts_";
    public const int FIRST_VALUE = 1, NOT_PRESENT = -1;

    public static IReadOnlyDictionary<string, int> GetEventCounts(string cid) => GetFromCID(cid) ?? [];

    public static int GetCount(string cid, string name) => GetFromCID(cid)?.GetValueOrDefault(name, FIRST_VALUE) ?? NOT_PRESENT;

    /// <returns>Which time this is: 1 for the first.</returns>
    public static int IncrementCount(string cid, string name)
    {
        var ordinal = Math.Max(GetCount(cid, name), FIRST_VALUE);
        SetCount(cid, name, ordinal + 1);
        return ordinal;
    }

    /// <param name="count">Below 1 the event is forgotten; the result is then whether it was known.</param>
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

    private static Counts? GetFromCID(string cid) => JsonCache<Counts>.GetFromCID(PREFIX, cid);
}
