using Newtonsoft.Json.Linq;

namespace Platform.Mailbox;

/// <summary>An action that belongs to a message, such as a gift to collect. A message can't have two attachments with the same action.</summary>
/// <param name="JSON">The data of the action, or null if there is none.</param>
/// <param name="Consumed">Whether the action has already been performed.</param>
public sealed record Attachment(string? Action, List<JObject>? JSON = null, bool Consumed = false)
{
    private const string CONSUMED = "consumed";

    /// <param name="message">Contains the data of each action under its name, and a flag for each action under "consumed".</param>
    /// <returns>Null if there are no attachments, or they can't be read.</returns>
    public static List<Attachment>? CreateAttachmentListFromJson(JObject message)
    {
        if (message["action"] is not JObject actions)
            return null;

        Dictionary<string, bool> consumed = [];
        List<(string Action, List<JObject> Data)> found = [];
        foreach (var (name, value) in actions)
        {
            if (name == CONSUMED)
            {
                if (value is not JObject flags || !flags.Properties().All(flag => TryAdd(consumed, flag)))
                    return null;
            }
            else if (value is JObject single)
            {
                found.Add((name, [single]));
            }
            else if (value is JArray several && several.All(entry => entry is JObject))
            {
                found.Add((name, [.. several.Cast<JObject>()]));
            }
            else
            {
                return null;
            }
        }
        List<Attachment> attachments = [.. found.Where(one => consumed.ContainsKey(one.Action))
            .Select(one => CreateAttachmentFromJson(one.Action, one.Data, consumed[one.Action]))];
        return attachments.Count > 0 ? attachments : null;
    }

    public static Attachment CreateAttachmentFromJson(string? action, List<JObject>? actions, bool consumed) => new(action, actions, consumed);

    public static JObject GetJSONForSend(IReadOnlyCollection<Attachment> attachments)
    {
        var json = new JObject { [CONSUMED] = new JObject(attachments.Select(one => new JProperty(one.Action ?? "", one.Consumed))) };
        foreach (var attachment in attachments.Where(one => one.JSON is not null))
            json[attachment.Action ?? ""] = attachment.JSON is [var single] ? single : new JArray(attachment.JSON!);
        return json;
    }

    private static bool TryAdd(Dictionary<string, bool> consumed, JProperty flag)
    {
        var isDone = false;
        var isFlag = flag.Value.Type == JTokenType.Boolean || bool.TryParse(flag.Value.ToString(), out isDone);
        consumed[flag.Name] = flag.Value.Type == JTokenType.Boolean ? (bool)flag.Value : isDone;
        return isFlag;
    }
}
