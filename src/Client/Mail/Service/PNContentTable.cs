namespace Platform.Mailbox;

/// <summary>The push notifications that can accompany a message, as defined in <c>settings/MailboxContent.txt</c>.</summary>
public static class PNContentTable
{
    private const int FIXED_FIELDS = 4;

    /// <summary>The notifications by name. Null until they are needed.</summary>
    private static Dictionary<string, PNContent>? sm_content;

    static PNContentTable() => AppStatics.OnReset(() => sm_content = null);

    /// <returns>A copy, whose placeholders the caller fills. Null if there is no notification with that name.</returns>
    public static PNContent? GetContentCopy(string name)
    {
        if (sm_content is null)
            LoadContent();
        return sm_content!.GetValueOrDefault(name) is { } content
            ? content with { ContentReplacements = new(content.ContentReplacements) }
            : null;
    }

    /// <summary>
    /// Reads the table. Each line is "name:content name:title:body", followed by the names of its placeholders. If a name occurs twice, the
    /// first line counts.
    /// </summary>
    public static void LoadContent()
    {
        sm_content = [];
        var text = AssetFactory.Instance.LoadAsset<string>(AssetFactory.Instance.FindID("settings/MailboxContent"));
        foreach (var fields in (text ?? "").Split('\n', StringSplitOptions.TrimEntries).Select(line => line.Split(':')))
        {
            if (fields.Length >= FIXED_FIELDS)
                sm_content.TryAdd(fields[0], new(fields[0], fields[1], fields[2], fields[3], fields[FIXED_FIELDS..].Distinct().ToDictionary(gap => gap, _ => "")));
        }
    }
}
