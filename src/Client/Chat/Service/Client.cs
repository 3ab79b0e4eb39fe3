using System.Globalization;
using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Chat;

/// <summary>The client for the chat service. Each callback receives whether the call succeeded, and a <see cref="ChatError"/>.</summary>
public sealed class Client : Singleton<Client>
{
    /// <summary>Encloses texts that the service generates. It is therefore doubled in everything that players send.</summary>
    public const char ESCAPE_CHARACTER = '$';

    [PublicAPI] public const int MAX_MESSAGE_LENGTH = 200;
    public const string RUNNABLE_NAME = "ChatClient";

    public static readonly LogSubSystem LOG = LogSubSystem.Create("Chat", LogLevel.All);

    private string m_serverBaseURL = "";

    public delegate void ListChannelsCallback(bool success, int statusCode, ChannelGroup? channels);

    public delegate void GetMessagesCallback(bool success, int statusCode, List<Message> messages);

    public delegate void GetMyTellsCallback(bool success, int statusCode, List<Tell> tells, bool listIsTruncated);

    /// <param name="recipient">Null if the message went to a channel.</param>
    public delegate void PostMessageCallback(bool success, int statusCode, string externalMessageID, PlayerHandle? recipient);

    public delegate void ReportUserCallback(bool success, int statusCode);

    /// <summary>Finds out the service's address. Pending calls are dropped, and their callbacks never run.</summary>
    public void Initialize()
    {
        Runnable.Cancel(RUNNABLE_NAME);
        m_serverBaseURL = ClientConfig.Instance.GetQuorvaneURL(CHAT_SERVICE);
    }

    [PublicAPI]
    public void GetChannelListing(ListChannelsCallback? callback) => Ask("listChannels", [], (status, answer) =>
        callback?.Invoke(status == ChatError.SUCCESS, (int)status, answer is null ? null : ChannelGroup.FromJSON(answer)));

    public void GetMessages(GetMessageArgs? args, GetMessagesCallback? callback)
    {
        args ??= new();
        List<(string, string)> fields = [];
        if (args.Channel is { Length: > 0 } channel)
        {
            fields.Add(("chatChannel", channel));
            AddTime(fields, "channelLastSeenTime", args.LastChannelTime);
        }
        AddTime(fields, "tellLastSeenTime", args.LastTellTime);
        if (args.MaxMessages is { } most)
            fields.Add(("maxMessageCount", Decimal(most)));
        fields.Add(("excludeUnfilteredMessages", Flag(args.ExcludeUnfiltered)));
        Ask("getMessages", fields, (status, answer) => callback?.Invoke(
            status == ChatError.SUCCESS, (int)status, ReadMessages<Message>(status, answer)));
    }

    [PublicAPI]
    public void GetMyTells(GetMyTellsArgs? args, GetMyTellsCallback? callback)
    {
        args ??= new();
        List<(string, string)> fields = [];
        AddTime(fields, "startTime", args.StartTime ?? DateTime.UnixEpoch);
        AddTime(fields, "endTime", args.EndTime);
        if (args.PlayerIDs.Count > 0)
            fields.Add(("playerIds", string.Join(',', args.PlayerIDs)));
        if (args.MaxMessages > 0)
            fields.Add(("maxMessageCount", Decimal(args.MaxMessages)));
        fields.Add(("excludeUnfilteredMessages", Flag(args.ExcludeUnfiltered)));
        Ask("getMyTells", fields, (status, answer) => callback?.Invoke(
            status == ChatError.SUCCESS, (int)status, ReadMessages<Tell>(status, answer),
            status == ChatError.SUCCESS && answer?.Flag("truncated") == true));
    }

    /// <param name="channel">Null or empty to send a private message to the player.</param>
    public void PostMessage(string? channel, string? playerID, string? message, bool isSystemMessage, PostMessageCallback? callback)
    {
        var isForChannel = !string.IsNullOrEmpty(channel);
        if (string.IsNullOrEmpty(message) || (!isForChannel && string.IsNullOrEmpty(playerID)))
        {
            callback?.Invoke(false, (int)ChatError.MISSING_REQUIRED_PARAMETER, "", null);
            return;
        }
        List<(string, string)> fields =
        [
            ("messageToPost", message), ("systemMessage", Flag(isSystemMessage)), isForChannel ? ("chatChannel", channel!) : ("playerId", playerID!),
        ];
        Ask("postMessage", fields, (status, answer) => callback?.Invoke(
            status == ChatError.SUCCESS, (int)status, answer?.Text("externalMessageId") ?? "",
            isForChannel || answer is null ? null : PlayerHandle.CreateFromJSON(answer)));
    }

    [PublicAPI]
    public void ReportUserMessage(string? externalMessageID, string? reason, string? comment, ReportUserCallback? callback)
    {
        if (string.IsNullOrEmpty(externalMessageID))
        {
            callback?.Invoke(false, (int)ChatError.MISSING_REQUIRED_PARAMETER);
            return;
        }
        Ask("reportUser", [("externalMessageId", externalMessageID), ("reason", reason ?? ""), ("comment", comment ?? "")],
            (status, _) => callback?.Invoke(status == ChatError.SUCCESS, (int)status));
    }

    private static void AddTime(List<(string, string)> fields, string name, DateTime? time)
    {
        if (time is { } utc)
            fields.Add((name, Decimal(utc.ToUnixMS())));
    }

    private static string Decimal(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static string Flag(bool flag) => flag ? "true" : "false";

    /// <summary>
    /// Also loads the players mentioned in the messages, so that their names and pictures are available when the messages are shown.
    /// </summary>
    private static List<T> ReadMessages<T>(ChatError status, JObject? answer) where T : Message, new()
    {
        if (status != ChatError.SUCCESS || answer?["messages"] is not JArray records)
            return [];
        List<PlayerHandle> people = [];
        var messages = records.Select(record => Message.FromJSON<T>(record, people)).OfType<T>().ToList();
        if (people.Count > 0)
            Social.Client?.LoadUsersByPlayerHandle([.. people.DistinctBy(handle => handle.ID)], null);
        return messages;
    }

    private void Ask(string method, List<(string, string)> fields, Action<ChatError, JObject?> onAnswer) =>
        Runnable.Run(AskCR(method, fields, onAnswer), RUNNABLE_NAME);

    /// <param name="onAnswer">Receives null if there was no usable answer.</param>
    private IEnumerator AskCR(string method, List<(string, string)> fields, Action<ChatError, JObject?> onAnswer)
    {
        using var request = WWWManager.RequestContentsWithTransaction(
            m_serverBaseURL + method, LoginIDs.CID, WebForms.Of([("cid", LoginIDs.CID), ("locale", Locale.Instance.IsoCode), .. fields]));
        yield return request;
        var answer = request.Status == WWWManager.Status.Success ? request.Json : null;
        onAnswer(answer is null ? ChatError.UNKNOWN : (ChatError)answer.Status(), answer);
    }
}

/// <summary>Which messages to load. The times are those of the newest messages that are already known.</summary>
public sealed record GetMessageArgs
{
    /// <summary>Empty for private messages only.</summary>
    public string? Channel { get; init; }

    public DateTime? LastChannelTime { get; init; }
    public DateTime? LastTellTime { get; init; }
    public int? MaxMessages { get; init; }
    public bool ExcludeUnfiltered { get; init; } = true;
}

/// <summary>Which of the player's own private messages to load.</summary>
public sealed record GetMyTellsArgs
{
    public bool ExcludeUnfiltered { get; init; } = true;
    public DateTime? EndTime { get; init; }
    public DateTime? StartTime { get; init; }

    /// <summary>0 for no limit.</summary>
    public int MaxMessages { get; init; }

    /// <summary>The recipients whose messages are wanted; empty for all.</summary>
    public IReadOnlyList<string> PlayerIDs { get; init; } = [];
}
