namespace MORV.Service;

/// <summary>How a game service is started.</summary>
/// <param name="DataFolder">Where its database lies.</param>
public sealed record ServiceOptions(ContentLibrary Content, string DataFolder)
{
    /// <summary>With a seed, the same calls give the same dice and rewards. Null: real luck.</summary>
    public int? Seed { get; init; }

    /// <summary>Whether the developer's calls exist.</summary>
    public bool Developer { get; init; }

    /// <summary>The address of a service that this one takes over from. Null: a new one.</summary>
    public string? Address { get; init; }

    /// <summary>Whether it makes the daily copies of its store.</summary>
    public bool MakesBackups { get; init; } = true;

    /// <summary>For tests: every call proves that it has changed no container behind its session's back. That takes time.</summary>
    public bool ChecksUntouchedContainers { get; init; }

    /// <summary>For tests: classes of calls that the service itself doesn't have.</summary>
    public IReadOnlyList<Type> MoreCalls { get; init; } = [];

    public ServiceClock Clock { get; init; } = new(TimeProvider.System);

    /// <returns>Null: these are no arguments of the service.</returns>
    public static ServiceOptions? Parse(string[] arguments)
    {
        string? content = null, art = null, data = null;
        int? seed = null;
        var developer = false;
        for (var rest = new Queue<string>(arguments); rest.TryDequeue(out var name);)
        {
            switch (name)
            {
                case "--developer":
                    developer = true;
                    break;
                case "--content" when rest.TryDequeue(out content):
                case "--art" when rest.TryDequeue(out art):
                case "--data" when rest.TryDequeue(out data):
                    break;
                case "--seed" when rest.TryDequeue(out var text) && int.TryParse(text, out var number):
                    seed = number;
                    break;
                default:
                    return null;
            }
        }
        return content is null || art is null || data is null
            ? null
            : new(new(ContentIndex.OfShipped(content, art)), data) { Seed = seed, Developer = developer };
    }
}
