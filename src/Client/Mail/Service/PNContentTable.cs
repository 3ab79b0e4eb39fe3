namespace Platform.Mailbox;

/// <summary>The push notifications that can accompany a message, as defined in <c>settings/MailboxContent.txt</c>.</summary>
public static class PNContentTable
{
    private const int FIXED_FIELDS = 4;

    /// <returns>A copy, whose placeholders the caller fills. Null if there is no notification with that name.</returns>
    public static PNContent? GetContentCopy(string name) =>
        Read(AssetFactory.Instance.LoadAsset<string>(AssetFactory.Instance.FindID("settings/MailboxContent"))).GetValueOrDefault(name);

    /// <summary>
    /// Parses the table. Each line is "name:content name:title:body", followed by the names of its placeholders. If a name occurs twice,
    /// the first line counts.
    /// </summary>
    internal static Dictionary<string, PNContent> Read(string? text)
    {
        Dictionary<string, PNContent> contents = [];
        foreach (var fields in (text ?? "").Split('\n', StringSplitOptions.TrimEntries).Select(line => line.Split(':')))
        {
            if (fields.Length >= FIXED_FIELDS)
                contents.TryAdd(fields[0], new(fields[0], fields[1], fields[2], fields[3], fields[FIXED_FIELDS..].Distinct().ToDictionary(gap => gap, _ => "")));
        }
        return contents;
    }
}
