using System.Collections.Concurrent;

/// <summary>Finds a class of the game or of .NET by its native name, such as "class A::B&lt;class C&gt;". For tools. Safe on any thread.</summary>
public static class TypeNameDemangler
{
    public const string CLASS_TAG = "class ";

    private static readonly ConcurrentDictionary<string, Type?> sm_typeMap = [];

    /// <summary>Returns the class, or null if there is none of that name.</summary>
    public static Type? Get(string? cppClassName) =>
        cppClassName?.StartsWith(CLASS_TAG, StringComparison.Ordinal) == true ? sm_typeMap.GetOrAdd(cppClassName, Demangle) : null;

    private static Type? Demangle(string cppClassName)
    {
        var name = cppClassName[CLASS_TAG.Length..];
        var open = name.IndexOf('<');
        var close = name.LastIndexOf('>');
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

    /// <summary>Tries the most namespaces first, because the name doesn't distinguish them from outer classes.</summary>
    private static Type? Find(string name, string arity)
    {
        var pieces = name.Split("::", StringSplitOptions.RemoveEmptyEntries);
        return Enumerable.Range(1, pieces.Length).Reverse()
            .Select(dotted => string.Join('+', [string.Join('.', pieces[..dotted]), .. pieces[dotted..]]) + arity)
            .Select(fullName => TypeNames.FindAuthored(fullName) ?? Type.GetType(fullName))
            .FirstOrDefault(type => type is not null);
    }
}
