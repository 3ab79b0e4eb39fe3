using Platform.Chat;
using Platform.Guilds;

namespace MORV.Client;

/// <summary>The game's chat: its settings and texts, and what is remembered on the device.</summary>
[StartsWithGame(StartOrder.Chat)]
public sealed partial class MORVChatManager : GuildChatManager
{
    [FromLayout] private readonly int m_chatHistoryDays = 7;
    [FromLayout] private readonly int m_maxChatMessagesShown = 30;
    [FromLayout] private readonly float m_privateChatPollingDelay = 60;

    private BooleanOrdinal m_pollingGuildChat;

    public static new MORVChatManager? Instance => ChatManager.Instance as MORVChatManager;

    public override int ChatHistoryDays => m_chatHistoryDays;
    public override int MaxChatMessagesShown => m_maxChatMessagesShown;
    public override float PrivateChatPollingDelay => MathF.Round(m_privateChatPollingDelay);
    public override bool DownloadUnfilteredMessages => true;

    /// <summary>
    /// Whether any screen wants the guild's channel to be polled. Reference-counted: every screen that sets it must clear it again.
    /// </summary>
    public bool PollingGuildChat { get => m_pollingGuildChat; set => m_pollingGuildChat.Value = value; }

    public override LocalizationText? GuildWeekCompleteText => Session.GuildSettings.GuildWeekCompleteText;
    public override LocalizationText? MemberText => Session.GuildSettings.MemberText;
    public override LocalizationText? OfficerText => Session.GuildSettings.OfficerText;
    public override LocalizationText? MasterText => Session.GuildSettings.MasterText;

    [StartsWithGame]
    public override void Initialize() => base.Initialize();

    public override LocalizationText? GetLocalizationTextForEventType(GuildEventTypes type) =>
        Session.GuildSettings.GetLocalizationTextForEventType(type);

    /// <summary>The polling interval in seconds; 0 if the channel isn't polled.</summary>
    [PublicAPI]
    public float GetRefreshTime(string channel) => FindEntry(channel)?.PollingDelay ?? 0;

    /// <summary>The text as the player wants to read it, with the language filter on or off.</summary>
    public string? GetProperText(Message? message) => message switch
    {
        null => null,
        GameEventMessage line => line.CurrentText,
        { UnfilteredText.Length: > 0 } when !SaveDataManager.Instance.IsLanguageFiltered => message.UnfilteredText,
        _ => message.Text,
    };

    public override void GetSeenChatMessages(string channel, List<int> list)
    {
        list.Clear();
        list.AddRange(SaveDataManager.Instance.GetSeenChatMessages(channel) ?? []);
    }

    public override void SetSeenChatMessages(string channel, List<int> list) => SaveDataManager.Instance.SetSeenChatMessages(channel, list);

    public override bool ShowErrorUI(LocalizationText? text, MadlibBlock madlibs, Action onClose)
    {
        if (text is not { Text: not ("" or LocalizationText.NO_KEY) } || MessageBox.OK(text, madlibs: madlibs) is not { } box)
            return false;

        // Not only the player closes boxes: so does a reload of the player's data.
        box.Owner.Get<UIScreen>()!.OnKill += onClose;
        return true;
    }

    /// <summary>Reloads the guild if the player isn't a member any more, because the chat is usually the first to find out.</summary>
    protected override void OnChatError(ChatError error)
    {
        base.OnChatError(error);
        if (error == ChatError.NOT_CHANNEL_MEMBER)
            MORVGuildManager.Instance.GetPlayerGuild();
    }

    private static MORVChatManager? CreateSingleton() =>
        AssetFactory.Instance.InstantiateAsset(AssetFactory.Instance.FindID("screens/Chat/ChatManager"))?.Get<MORVChatManager>();
}
