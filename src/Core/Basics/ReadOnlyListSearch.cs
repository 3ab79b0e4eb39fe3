/// <summary>The searches of <see cref="List{T}"/>, for lists that can only be read.</summary>
public static class ReadOnlyListSearch
{
    /// <returns>-1 if there is no such item.</returns>
    public static int IndexOf<T>(this IReadOnlyList<T> list, T item) => list.FindIndex(other => EqualityComparer<T>.Default.Equals(other, item));

    /// <returns>-1 if there is no such item.</returns>
    public static int FindIndex<T>(this IReadOnlyList<T> list, Predicate<T> isMeant)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (isMeant(list[i]))
                return i;
        }
        return -1;
    }
}
