using Newtonsoft.Json.Linq;

namespace MORV.Service;

/// <summary>Tells the handles of players.</summary>
[Rest(AUTH_SERVICE)]
internal sealed class AvatarCalls(RestCall call)
{
    /// <summary>Those among the named players who exist.</summary>
    public JObject GetAvatarInfo() => new()
    {
        ["result"] = new JArray(call.Required("playerId").Split(',').Distinct()
            .Select(playerID => Handles.Find(call.Database, playerID)).OfType<HandleRow>().Select(handle => Handles.RecordOf(call, handle))),
    };
}
