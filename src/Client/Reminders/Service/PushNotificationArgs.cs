using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.PushNotifications;

/// <summary>A reminder that the player has opened.</summary>
public sealed class PushNotificationArgs(string json) : EventArgs
{
    private readonly JObject m_notification = JObject.Parse(json);

    /// <param name="key">The path to a value, such as "a.b.1". It ends at the first plain value.</param>
    /// <returns>Null if there is no such value.</returns>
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

/// <summary>Tells that the device is no longer registered for reminders.</summary>
public sealed class UnregisterArgs(string token = "") : EventArgs
{
    /// <summary>The token that the device had.</summary>
    public string Token => token;
}
