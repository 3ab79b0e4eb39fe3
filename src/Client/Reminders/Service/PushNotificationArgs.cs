using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.PushNotifications;

/// <summary>A reminder that the player has opened.</summary>
public sealed class PushNotificationArgs(string json) : EventArgs
{
    private readonly JObject m_notification = JObject.Parse(json);

    /// <param name="key">The way to a value: "a.b.1". It ends at the first plain one.</param>
    /// <returns>Null: there is no value.</returns>
    public string? this[string key]
    {
        get
        {
            JToken? token = m_notification;
            foreach (var part in key.Split('.'))
            {
                token = token is not JArray array ? token![part]
                    : int.TryParse(part, CultureInfo.InvariantCulture, out var index) ? array.ElementAtOrDefault(index)
                    : null;
                if (token is not JContainer)
                    return (token as JValue)?.ToString(CultureInfo.InvariantCulture);
            }
            return null;
        }
    }
}

/// <summary>The device has stopped to take reminders from afar.</summary>
public sealed class UnregisterArgs(string token = "") : EventArgs
{
    /// <summary>The one that it had.</summary>
    public string Token => token;
}
