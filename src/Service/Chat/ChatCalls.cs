using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;
using Platform.Chat;

namespace MORV.Service;

/// <summary>Chat channels, and messages between players.</summary>
[Rest(CHAT_SERVICE)]
internal sealed class ChatCalls(RestCall call)
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ChatCalls));

    /// <summary>The settings for the player's language, because a word that is rude in one language may be harmless in another.</summary>
    private readonly ChatSettings m_settings =
        call.Transaction.Catalogue.Loader.Require<ChatSettings>(tid.Of(call.Localize(ChatSettings.PATH)));

    /// <summary>PERF: a request may return many lines, but only a few players have written them.</summary>
    private readonly Dictionary<string, JObject?> m_players = [];

    private string Me => call.Account.PlayerID;
    private WordFilter Filter => field ??= new(m_settings);
    private bool WithUnfiltered => call.Optional("excludeUnfilteredMessages") == "false";

    /// <summary>Lists the channels of the player's guild. There are no public ones.</summary>
    public JObject ListChannels() => new()
    {
        ["channels"] = new JArray(),
        ["ungroupedChannels"] = new JArray(),
        ["privateChannels"] = new JArray(GuildChannel.AllOf(call.Transaction, Me)
            .Select(channel => new JObject { ["channel"] = channel.Name, ["guildId"] = channel.GuildID })),
    };

    /// <summary>
    /// Returns new lines of a channel if one is named, and new private messages to the player if the time of the last one is given.
    /// </summary>
    public JObject GetMessages()
    {
        var most = (int)Math.Clamp(Number("maxMessageCount") ?? int.MaxValue, 0, int.MaxValue);
        var channel = call.Optional("chatChannel") ?? "";
        var rows = channel.Length == 0 ? [] : Enter(channel).Since(Number("channelLastSeenTime") ?? 0, most);
        if (Number("tellLastSeenTime") is { } lastTell)
            rows.AddRange(ChatRoom.OfPlayer(call.Transaction, Me).Since(lastTell, most));
        var answer = new JObject { ["messages"] = new JArray(rows.Select(Describe)) };
        if (channel.Length > 0)
            answer["pollingTime"] = (int)(m_settings.m_pollingSeconds * 1000);
        return answer;
    }

    /// <summary>Returns the private messages that the player has written.</summary>
    public JObject GetMyTells()
    {
        var most = Number("maxMessageCount") ?? int.MaxValue;
        var to = call.List("playerIds");
        var rows = call.Database.Query<ChatRow>(
            "SELECT * FROM chat WHERE AuthorID = ? AND Channel = '' AND Created > ? AND Created <= ? ORDER BY Created",
            Me, Number("startTime") ?? 0, Number("endTime") ?? long.MaxValue).FindAll(row => to.Count == 0 || to.Contains(row.RecipientID));
        return new()
        {
            ["messages"] = new JArray(rows.TakeLast((int)Math.Min(most, int.MaxValue)).Select(row =>
            {
                var record = Describe(row);
                record["messageSent"] = record["message"];
                if (DescribePlayer(row.RecipientID) is { } recipient)
                    record["recipient"] = recipient;
                return record;
            })),
            ["truncated"] = rows.Count > most,
        };
    }

    /// <summary>Posts to a channel or to a single player. System messages can only come from the service itself.</summary>
    public JObject PostMessage()
    {
        var text = Tidy(call.Optional("messageToPost"));
        Refuse(text.Length == 0 || call.Optional("systemMessage") == "true", ChatError.MISSING_REQUIRED_PARAMETER);
        Refuse(text.Length > call.Transaction.Guilds.Settings.MaxChatMessageLength, ChatError.MESSAGE_TOO_LONG);
        if (call.Optional("chatChannel") is { Length: > 0 } channel)
            return new() { ["externalMessageId"] = $"{Enter(channel).Say(Me, text).Row}" };

        var recipient = Handles.Find(call.Database, call.Optional("playerId"));
        Refuse(recipient is null, ChatError.MISSING_REQUIRED_PARAMETER);
        Refuse(recipient.PlayerID == Me, ChatError.CANNOT_SEND_TO_SELF);
        var friendships = FriendSimulation.BringUpToDate(call.Transaction, Me).Friendships;
        Refuse(
            friendships.OthersOf(Me, Relation.Blocked).Contains(recipient.PlayerID)
            || friendships.OthersOf(recipient.PlayerID, Relation.Blocked).Contains(Me),
            ChatError.TARGET_BLOCKED);
        var answer = Handles.Describe(call, recipient);
        answer["externalMessageId"] = $"{ChatRoom.OfPlayer(call.Transaction, recipient.PlayerID).Say(Me, text).Row}";
        return answer;
    }

    /// <summary>There are no moderators, so the report is written to the service's log.</summary>
    public void ReportUser()
    {
        var row = long.TryParse(call.Required("externalMessageId"), out var id) ? call.Database.Find<ChatRow>(id) : null;
        Refuse(
            row is null || !(row.RecipientID == Me || GuildChannel.AllOf(call.Transaction, Me).Any(channel => channel.Name == row.Channel)),
            ChatError.MODERATION_MESSAGE_NOT_FOUND);
        sm_log.Status($"A player has reported chat line {id}");
    }

    private static void Refuse([DoesNotReturnIf(true)] bool isWrong, ChatError error)
    {
        if (isWrong)
            throw new RestRefusal((int)error, $"{error}");
    }

    /// <summary>Restores the text as typed, because "$" is sent doubled, and replaces line breaks and other control characters with spaces.</summary>
    private static string Tidy(string? text) =>
        string.Concat((text ?? "").Replace("$$", "$").Select(letter => char.IsControl(letter) ? ' ' : letter)).Trim();

    private ChatRoom Enter(string name)
    {
        var channel = GuildChannel.AllOf(call.Transaction, Me).FirstOrDefault(channel => channel.Name == name);
        Refuse(channel is null, ChatError.NOT_CHANNEL_MEMBER);
        return channel.Visit(call.Transaction, call.Localize(TalkSettings.PATH));
    }

    private long? Number(string field) => long.TryParse(call.Optional(field), out var number) ? Math.Max(number, 0) : null;

    private JObject Describe(ChatRow row)
    {
        if (row.IsFromSystem)
            return NewRecord(row, row.Text, "true");

        var isRefused = Filter.IsRefused(row.Text);
        var shown = isRefused ? new('*', row.Text.Length) : Filter.Hide(row.Text);
        var record = NewRecord(row, shown.Replace("$", "$$"), "false");
        if (isRefused)
            record["status"] = "Moderated";
        else if (WithUnfiltered && shown != row.Text)
            record["messageUnfiltered"] = row.Text;
        record["externalMessageId"] = $"{row.Row}";
        record.Merge(DescribePlayer(row.AuthorID) ?? new JObject { ["playerId"] = row.AuthorID });
        return record;
    }

    private JObject? DescribePlayer(string playerID)
    {
        if (!m_players.TryGetValue(playerID, out var player))
            m_players[playerID] = player = Handles.Find(call.Database, playerID) is { } handle ? Handles.Describe(call, handle) : null;
        return player;
    }

    private static JObject NewRecord(ChatRow row, string text, string isFromSystem) => new()
    {
        ["message"] = text,
        ["systemMessage"] = isFromSystem,
        ["status"] = "Approved",
        ["channelName"] = row.Channel,
        ["createTime"] = $"{row.Created}",
    };
}
