using System.Reflection;

namespace MORV.Tests;

/// <summary>An animator must call every method that waits for one, otherwise the screen would wait for ever.</summary>
internal sealed class AnimatorEventsAreRaised : IContentRule
{
    private const BindingFlags OWN = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public void Check(ContentLibrary content, ContentReport report)
    {
        var animators = string.Concat(
            Directory.EnumerateFiles(Path.Combine(Repository.Content, "animators"), "*", SearchOption.AllDirectories)
            .Select(File.ReadAllText));
        foreach (var method in typeof(ClientStart).Assembly.GetTypes().SelectMany(type => type.GetMethods(OWN)))
        {
            if (method.IsDefined(typeof(AnimatorEventAttribute)) && !animators.Contains(method.Name))
                report.Error("animators", $"no state raises {method.DeclaringType!.Name}.{method.Name}");
        }
    }
}
