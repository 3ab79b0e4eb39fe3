using System.Reflection;

namespace MORV.Tests;

/// <summary>Finds benchmarks, shots and content rules, so new classes needn't be registered.</summary>
public static class Picked
{
    /// <param name="words">Only classes whose names contain one of these words are returned. Without any, all are.</param>
    public static List<T> From<T>(Assembly assembly, params string[] words) =>
    [
        .. assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract)
            .Where(type => words is [] || words.Any(word => type.Name.Contains(word.Replace("-", ""), StringComparison.OrdinalIgnoreCase)))
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (T)Activator.CreateInstance(type, nonPublic: true)!),
    ];
}
