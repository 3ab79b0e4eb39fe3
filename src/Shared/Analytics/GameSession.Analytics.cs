using Newtonsoft.Json.Linq;

namespace MORV.Shared;

public sealed partial class GameSession
{
    /// <summary>Null: what happens here is nobody's concern, as on the service, which plays again what was told already.</summary>
    public AnalyticsReporting? Analytics { get; init; }

    public JObject GetGameDetails() => AnalyticsReporting.GameDetails(this);
}
