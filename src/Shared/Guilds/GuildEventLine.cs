using MORV.Shared;

namespace Platform.Guilds;

/// <summary>
/// A system message in a guild's chat, such as "[Promotion|sender|MEMBER,Ann|RANK,OFFICER]". The service writes it, and each game shows it
/// in its own language.
/// </summary>
public sealed record GuildEventLine(GuildEventTypes Type, string SenderID, IReadOnlyList<(string Key, string Value)> Parameters)
{
    // The names of notices, which have a different format: "$MemberJoined|player$", "$GuildWeekComplete=1200,85,Ann$".
    public const string MEMBER_JOINED = "MemberJoined", MEMBER_LEFT = "MemberLeaveGuild", NAME_UPDATE = "GuildNameUpdate";
    public const string WEEK_COMPLETE = "GuildWeekComplete";
    public const string ZIGGURAT_START = "ZigguratStart", ZIGGURAT_STAGE = "ZigguratStageComplete", ZIGGURAT_COMPLETE = "ZigguratComplete";

    private static readonly char[] sm_marks = ['|', ',', '[', ']', '$', '='];

    /// <returns>Null if the text isn't such a message.</returns>
    public static GuildEventLine? Read(string text)
    {
        if (text.Length < 2 || text[1..^1].Split('|') is not [var type, { Length: > 0 } sender, _, ..] parts)
            return null;
        var parameters = parts[2..].Select(part => part.Split(',')).ToList();
        return parameters.TrueForAll(pair => pair.Length > 1)
            ? new(Enum.TryParse(type, out GuildEventTypes known) ? known : default, sender, [.. parameters.Select(pair => (pair[0], pair[1]))])
            : null;
    }

    public static string Write(GuildEventTypes type, string senderID, params ReadOnlySpan<(string Key, string Value)> parameters)
    {
        var text = $"[{type}|{senderID}";
        foreach (var (key, value) in parameters)
            text += $"|{key},{Strip(value)}";
        return text.TrimEnd('|') + "]";
    }

    /// <param name="about">The id of the player whom the notice is about, if any.</param>
    public static string WriteNotice(string id, string? about = null) => about is null ? $"${id}$" : $"${id}|{about}$";

    public static string WriteWeekComplete(int guildScore, int playerScore, string playerName) =>
        $"${WEEK_COMPLETE}={guildScore},{playerScore},{Strip(playerName)}$";

    /// <summary>Removes all separators, so that a name can't end its value and add another.</summary>
    private static string Strip(string value) => string.Concat(value.Split(sm_marks));
}
