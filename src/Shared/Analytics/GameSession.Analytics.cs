using Newtonsoft.Json.Linq;

namespace MORV.Shared;

public sealed partial class GameSession
{
    /// <summary>Null if nothing is to be reported, as on the service, which replays what the game has already reported.</summary>
    public AnalyticsReporting? Analytics { get; init; }

    public JObject GetGameDetails() => AnalyticsReporting.GameDetails(this);
}
