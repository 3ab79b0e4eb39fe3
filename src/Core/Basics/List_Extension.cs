/// <summary>Additional methods for lists.</summary>
public static class List_Extension
{
    /// <summary>Shuffles the list from the end, with one random number for each entry but the first. Replays depend on exactly this order.</summary>
    public static void Shuffle<T>(this IList<T> list, RandomGenerator rng)
    {
        for (var n = list.Count; n > 1; n--)
        {
            var k = rng.Next(n);
            (list[k], list[n - 1]) = (list[n - 1], list[k]);
        }
    }

    /// <summary>Returns a random match, or null. If nothing matches, no random number is drawn.</summary>
    [PublicAPI]
    public static T? SelectRandom<T>(this IEnumerable<T> list, Func<T, bool> match, RandomGenerator rng) where T : class =>
        list.Where(match).ToList() is { Count: > 0 } matches ? matches[rng.Next(matches.Count)] : null;

    [PublicAPI]
    public static void MoveToFront<T>(this IList<T> list, int index) => list.Move(index, 0);

    [PublicAPI]
    public static void MoveToBack<T>(this IList<T> list, int index) => list.Move(index, list.Count - 1);

    /// <summary>Shortens the list, or extends it with new entries from <paramref name="create"/>.</summary>
    [PublicAPI]
    public static void Resize<T>(this List<T> list, int size, Func<T> create)
    {
        if (size < list.Count)
            list.RemoveRange(size, list.Count - size);
        while (list.Count < size)
            list.Add(create());
    }

    /// <summary>Returns a copy in which two entries are swapped. The list itself isn't changed.</summary>
    [PublicAPI]
    public static List<T> Swap<T>(this List<T>? list, int index1, int index2)
    {
        T[] copy = [.. list ?? []];
        (copy[index1], copy[index2]) = (copy[index2], copy[index1]);
        return [.. copy];
    }

    /// <summary>Returns a copy, or null if the list is empty.</summary>
    public static List<T>? Clone<T>(this IList<T>? list) => list is { Count: > 0 } ? [.. list] : null;

    public static T PopFront<T>(this IList<T> list)
    {
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }

    private static void Move<T>(this IList<T> list, int from, int to)
    {
        if (from < 0 || from >= list.Count)
            return;
        var item = list[from];
        list.RemoveAt(from);
        list.Insert(to, item);
    }
}
