/// <summary>Sequence methods that accept null and invalid arguments. If LINQ has one of the same name, call it through this class.</summary>
[PublicAPI]
public static class Enumerable_Extension
{
    public delegate bool TryParseFunc<in TInput, TOutput>(TInput input, out TOutput output);

    /// <summary>Like LINQ's method, but returns an empty sequence if the count is negative.</summary>
    public static IEnumerable<T> Repeat<T>(T value, int count) => Enumerable.Repeat(value, Math.Max(0, count));

    /// <summary>Returns the selector's results for all values for which it succeeds.</summary>
    public static IEnumerable<TOutput> SelectWhere<TInput, TOutput>(this IEnumerable<TInput>? values, TryParseFunc<TInput, TOutput>? select)
    {
        foreach (var value in values ?? [])
        {
            if (select is not null && select(value, out var output))
                yield return output;
        }
    }

    /// <summary>Like LINQ's method, but treats sequences that are null as empty.</summary>
    public static IEnumerable<TOutput> SelectMany<TInput, TOutput>(IEnumerable<TInput>? values, Func<TInput, IEnumerable<TOutput>?>? select) =>
        (values ?? []).SelectMany(value => select?.Invoke(value) ?? []);
}
