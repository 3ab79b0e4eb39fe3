using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>A player as other players know them.</summary>
/// <param name="record">As the account service describes a handle.</param>
public class PlayerHandle(JObject record)
{
    public string ID { get; } = record.Text("playerId");
    public string UserName { get; } = record.Text("playerHandle");
    public DateTime LastActivityTime { get; } = DateTime.UnixEpoch.AddMilliseconds(record.Number("lastActivityTime"));
}

/// <summary>The handle of the player at this device.</summary>
public sealed class LocalPlayerHandle(JObject record) : PlayerHandle(record);
