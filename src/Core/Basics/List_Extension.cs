/// <summary>What lists can't do by themselves.</summary>
public static class List_Extension
{
    /// <summary>One draw for each entry but the first, from the end. A replay depends on exactly this order.</summary>
    public static void Shuffle<T>(this IList<T> list, RandomGenerator rng)
    {
        for (var n = list.Count; n > 1; n--)
        {
            var k = rng.Next(n);
            (list[k], list[n - 1]) = (list[n - 1], list[k]);
        }
    }

    /// <summary>Where nothing matches, nothing is drawn.</summary>
    public static T? SelectRandom<T>(this IEnumerable<T> list, Func<T, bool> match, RandomGenerator rng) where T : class =>
        list.Where(match).ToList() is { Count: > 0 } matches ? matches[rng.Next(matches.Count)] : null;

    public static void MoveToFront<T>(this IList<T> list, int index) => list.Move(index, 0);

    public static void MoveToBack<T>(this IList<T> list, int index) => list.Move(index, list.Count - 1);

    /// <summary>Cuts the end off, or fills up with what <paramref name="create"/> makes.</summary>
    public static void Resize<T>(this List<T> list, int size, Func<T> create)
    {
        if (size < list.Count)
            list.RemoveRange(size, list.Count - size);
        while (list.Count < size)
            list.Add(create());
    }

    /// <summary>A copy in which the two have changed places; the list itself stays as it is.</summary>
    public static List<T> Swap<T>(this List<T>? list, int index1, int index2)
    {
        T[] copy = [.. list ?? []];
        (copy[index1], copy[index2]) = (copy[index2], copy[index1]);
        return [.. copy];
    }

    /// <summary>Null for a list without entries.</summary>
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
