using System.Reflection;

namespace MORV.Tests;

/// <summary>Finds benchmarks, shots and content rules: adding the class is all it takes.</summary>
public static class Picked
{
    /// <param name="words">Only classes whose name holds one of them; none: all.</param>
    public static List<T> From<T>(Assembly assembly, params string[] words) =>
    [
        .. assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract)
            .Where(type => words is [] || words.Any(word => type.Name.Contains(word.Replace("-", ""), StringComparison.OrdinalIgnoreCase)))
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type, nonPublic: true)!),
    ];
}
