using System.Collections.Concurrent;

/// <summary>For tools that get native names: "class A::B&lt;class C&gt;" is one of the game's classes. Safe on any thread.</summary>
public static class TypeNameDemangler
{
    public const string CLASS_TAG = "class ";

    private static readonly ConcurrentDictionary<string, Type?> sm_typeMap = [];

    /// <summary>Null: the game has no such class.</summary>
    public static Type? Get(string? cppClassName) =>
        cppClassName?.StartsWith(CLASS_TAG, StringComparison.Ordinal) == true ? sm_typeMap.GetOrAdd(cppClassName, Demangle) : null;

    private static Type? Demangle(string cppClassName)
    {
        var name = cppClassName[CLASS_TAG.Length..];
        var (open, close) = (name.IndexOf('<'), name.LastIndexOf('>'));
        if (open < 0)
            return Find(name, "");

        var arguments = name[(open + 1)..Math.Max(open + 1, close)]
            .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(Get).ToArray();
        try
        {
            return arguments.Contains(null) ? null : Find(name[..open], $"`{arguments.Length}")?.MakeGenericType(arguments!);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    /// <summary>The name doesn't tell a namespace from an outer class: the most namespaces are tried first.</summary>
    private static Type? Find(string name, string arity)
    {
        var pieces = name.Split("::", StringSplitOptions.RemoveEmptyEntries);
        return Enumerable.Range(1, pieces.Length).Reverse()
            .Select(dotted => string.Join('+', [string.Join('.', pieces[..dotted]), .. pieces[dotted..]]) + arity)
            .Select(TypeNames.FindAuthored)
            .FirstOrDefault(type => type is not null);
    }
}
