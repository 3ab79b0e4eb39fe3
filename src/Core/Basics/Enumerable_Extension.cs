/// <summary>Sequences that forgive what the runtime's don't. Those that share a name with the runtime's are called by this class.</summary>
public static class Enumerable_Extension
{
    public delegate bool TryParseFunc<in TInput, TOutput>(TInput input, out TOutput output);

    /// <summary>Empty for a count below 1.</summary>
    public static IEnumerable<T> Repeat<T>(T value, int count) => Enumerable.Repeat(value, Math.Max(0, count));

    /// <summary>What the selector gives, for those on which it succeeds.</summary>
    public static IEnumerable<TOutput> SelectWhere<TInput, TOutput>(this IEnumerable<TInput>? values, TryParseFunc<TInput, TOutput>? select)
    {
        foreach (var value in values ?? [])
        {
            if (select is not null && select(value, out var output))
                yield return output;
        }
    }

    /// <summary>A missing sequence, outer or inner, counts as empty.</summary>
    public static IEnumerable<TOutput> SelectMany<TInput, TOutput>(IEnumerable<TInput>? values, Func<TInput, IEnumerable<TOutput>?>? select) =>
        (values ?? []).SelectMany(value => select?.Invoke(value) ?? []);
}
