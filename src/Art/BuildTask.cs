using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace MORV.Art;

/// <summary>One piece of work, which gives one or a few files.</summary>
/// <param name="Name">The path of its description, where it has one.</param>
/// <param name="Recipe">All that the result depends on: it is made again when this changes.</param>
internal sealed record BuildTask(string Name, string Recipe, Action<Output> Make)
{
    public string Hash { get; } = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Recipe)))[..16];

    /// <summary>The hash of the sources of a family of works, from the project file.</summary>
    public static string SourceHash(string family) =>
        typeof(BuildTask).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(stamp => stamp.Key == family).Value!;
}
