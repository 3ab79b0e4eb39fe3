using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace MORV.Art;

/// <summary>One piece of work, which produces one or several files.</summary>
/// <param name="Name">A unique name: the path of its description, if it has one.</param>
/// <param name="Recipe">Everything that the result depends on. When it changes, the files are made again.</param>
internal sealed record BuildTask(string Name, string Recipe, Action<Output> Make)
{
    public string Hash { get; } = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Recipe)))[..16];

    /// <summary>Returns the hash of the source files that a family of tasks depends on. The project file provides it.</summary>
    public static string SourceHash(string family) =>
        typeof(BuildTask).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(stamp => stamp.Key == family).Value!;
}
