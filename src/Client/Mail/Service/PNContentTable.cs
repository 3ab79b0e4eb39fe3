namespace Platform.Mailbox;

/// <summary>The notices that can go to a player's device with a message, as written in <c>settings/MailboxContent.txt</c>.</summary>
public static class PNContentTable
{
    private const int FIXED_FIELDS = 4;

    /// <returns>A copy, whose gaps are the caller's to fill. Null: there is none of that name.</returns>
    public static PNContent? GetContentCopy(string name) =>
        Read(AssetFactory.Instance.LoadAsset<string>(AssetFactory.Instance.FindID("settings/MailboxContent"))).GetValueOrDefault(name);

    /// <summary>A line is "name:content name:title:body", and then the names of its gaps. Of two with one name the first counts.</summary>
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
