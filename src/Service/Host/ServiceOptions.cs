namespace MORV.Service;

/// <summary>The options for starting a game service.</summary>
/// <param name="DataFolder">The folder of the service's database.</param>
public sealed record ServiceOptions(ContentLibrary Content, string DataFolder)
{
    /// <summary>With a seed, the same calls give the same dice and rewards. Null for real randomness.</summary>
    public int? Seed { get; init; }

    /// <summary>Whether developer calls are available.</summary>
    public bool Developer { get; init; }

    /// <summary>Whether only the player's own login can reach the service. Otherwise it listens on a loopback port.</summary>
    public bool IsPrivate { get; init; }

    /// <summary>The address of an earlier service that this one replaces; null for a new address.</summary>
    public string? Address { get; init; }

    /// <summary>The private key for the <see cref="ServiceSignature"/>, which belongs to the address. Null for a new one.</summary>
    public string? PrivateKey { get; init; }

    /// <summary>Whether to keep <see cref="SaveBackups">backups</see> of the store.</summary>
    public bool MakesBackups { get; init; } = true;

    /// <summary>For tests: whether each call checks that no container was changed without its session's knowledge. This takes time.</summary>
    public bool ChecksUntouchedContainers { get; init; }

    /// <summary>For tests: called before each transaction, which may then have to wait for another.</summary>
    public Action? BeforeTransaction { get; init; }

    /// <summary>For tests: classes of calls that the service itself doesn't have.</summary>
    public IReadOnlyList<Type> MoreCalls { get; init; } = [];

    public ServiceClock Clock { get; init; } = new(TimeProvider.System);

    /// <returns>Null if the arguments aren't valid.</returns>
    public static ServiceOptions? Parse(string[] arguments)
    {
        string? content = null, art = null, data = null;
        int? seed = null;
        var developer = false;
        var isPrivate = false;
        for (var rest = new Queue<string>(arguments); rest.TryDequeue(out var name);)
        {
            switch (name)
            {
                case "--developer":
                    developer = true;
                    break;
                case "--private":
                    isPrivate = true;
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
            : new(new(ContentIndex.OfShipped(content, art)), data) { Seed = seed, Developer = developer, IsPrivate = isPrivate };
    }
}
