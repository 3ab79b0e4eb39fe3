using Newtonsoft.Json.Linq;
using Platform.Guilds;

namespace MORV.Client;

/// <summary>The game's guild manager. It knows the level, the points and the members of the player's guild.</summary>
[StartsWithGame(StartOrder.Guilds)]
public sealed partial class MORVGuildManager : GuildManager, IPlayerGuild
{
    /// <summary>The minimum time between two forced updates of the guild.</summary>
    public const int FORCED_GUILD_UPDATE_TIME_SECONDS = 60;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MORVGuildManager));

    private List<GuildMemberInfo> m_guildMembers = [];
    private DateTime m_lastForcedGuildInfoUpdateTime = DateTime.UnixEpoch;

    /// <summary>
    /// The id of the guild before the player's data was reloaded. Until that is finished, the player doesn't count as having left it.
    /// </summary>
    private string? m_guildBeforeLoad;
    private bool m_isLoading;

    static MORVGuildManager() => AppStatics.OnReset(() =>
    {
        OnLocalGuildMembersUpdated = null;
        OnMembershipRequested = null;
        OnLocalPlayerRemovedFromGuild = null;
        OnModificationsApplied = null;
        OnLocalPublicGuildDataUpdated = null;
        OnLocalPrivateGuildDataUpdated = null;
        OnGuildGiftUIClosed = null;
        OnZigguratActivityUpdated = null;
    });

    /// <summary>Raised with the sorted members of a guild, which may not be the player's own.</summary>
    [PublicAPI] public static event Action<IReadOnlyList<GuildMemberInfo>>? OnLocalGuildMembersUpdated;

    /// <summary>Raised when an application to the guild has been answered.</summary>
    public static event Action? OnMembershipRequested;

    /// <summary>Raised when the player is no longer in the guild.</summary>
    public static event Action? OnLocalPlayerRemovedFromGuild;

    public static event Action? OnLocalPublicGuildDataUpdated, OnLocalPrivateGuildDataUpdated;

    /// <summary>Raised when the player has closed the screen with a guild gift.</summary>
    public static event Action? OnGuildGiftUIClosed;

    /// <summary>Raised when an answer has changed the guild's points or XP.</summary>
    public static event Action? OnModificationsApplied;

    public static new MORVGuildManager Instance => (MORVGuildManager)GuildManager.Instance;

    public static GuildSettings GuildSettings => Session.GuildSettings;

    /// <summary>Null while the player isn't in a guild.</summary>
    public MORVPublicGuildData? LocalPublicGuildData
    {
        get;
        set
        {
            field = value;
            OnLocalPublicGuildDataUpdated?.Invoke();
        }
    }

    /// <inheritdoc cref="LocalPublicGuildData"/>
    public MORVPrivateGuildData? LocalPrivateGuildData
    {
        get => Session.Identity.PrivateGuildData;
        set
        {
            Session.Identity.PrivateGuildData = value;
            OnLocalPrivateGuildDataUpdated?.Invoke();
        }
    }

    /// <summary>The members that were last loaded, sorted.</summary>
    public IReadOnlyList<GuildMemberInfo> GuildMembers => m_guildMembers;

    /// <summary>
    /// The guild's message of the day. Texts written by players aren't changed. Those of the inhabitants are translated into the game's
    /// language, and so is the default message, which is shown until somebody writes another.
    /// </summary>
    public string MessageOfTheDay => LocalGuildInfo is not { MotD: var note } ? ""
        : note.Length == 0 ? GuildSettings.GuildDefaultMOTDText.Text ?? ""
        : InhabitantTranslator.Translate(note);

    [PublicAPI] public bool IsPlayerRequirementMetToUseGuildsFeature => Passes(GuildSettings.JoinGuildRequirements);
    [PublicAPI] public bool IsPlayerRequirementMetToCreateGuild => Passes(GuildSettings.CreateGuildRequirements);

    protected override string API_NAME => GUILD_API;
    protected override bool CanStart => LoginManager.Instance.HasLoggedIn && PersistManager.Instance.IsReady;
    protected override bool HasGuildSettings => GuildSettings.GuildProgressionCostTID != tid.NULL;

    /// <summary>Returns the name for use in a text: unchanged if a player wrote it, and translated for the guilds of inhabitants.</summary>
    public static Verbatim NameOf(GuildInfo guild) => new(InhabitantTranslator.Translate(guild.Name));

    public bool CanLocalPlayerChangeBanner() => LocalPlayerInfo is { Role: not GuildMemberRole.MEMBER };

    public bool CanLocalPlayerChangeMOTD() => LocalGuildInfo is not null && CanLocalPlayerChangeBanner();

    public override void SetLocalGuildInfo(GuildInfo? guild)
    {
        var knownID = LocalGuildID;
        var previousID = LocalGuildID ?? m_guildBeforeLoad;
        base.SetLocalGuildInfo(guild);
        m_lastForcedGuildInfoUpdateTime = Clock.UtcNow;

        Session.Identity.GuildID = guild?.GuildID ?? "";
        Session.Identity.Guild = guild;
        LocalPublicGuildData = guild?.DeserializePublicData<MORVPublicGuildData>();
        LocalPrivateGuildData = guild?.DeserializePrivateData<MORVPrivateGuildData>();
        if (guild is null)
            m_guildMembers.Clear();
        if (knownID != guild?.GuildID)
            OnZigguratGuildChanged();
        if (m_isLoading)
            return;

        m_guildBeforeLoad = null;
        if (previousID == guild?.GuildID)
            return;
        MORVGoalManager.Instance.ResyncGoalsByType(GoalSettings.GoalType.Guild);
        if (guild is null)
            OnLocalPlayerRemovedFromGuild?.Invoke();
    }

    /// <summary>Applies the changes of a console command. The changes of all other calls are applied by the session.</summary>
    public static void UpdateGuildInfo(GuildModifications? guildMods) => Session.UpdateGuild(guildMods);

    /// <summary>Reloads the guild after a message that it has changed, unless that was done shortly before.</summary>
    public void ForcedUpdateGuildInfo()
    {
        var now = Clock.UtcNow;
        if ((now - m_lastForcedGuildInfoUpdateTime).Duration().TotalSeconds < FORCED_GUILD_UPDATE_TIME_SECONDS)
            return;
        GetPlayerGuild();
        m_lastForcedGuildInfoUpdateTime = now;
    }

    public override void RevealGuildGift(MORVGroupPurchaseCreator creator, string senderID) =>
        RevealGuildGift(creator.CreateDisplayInfo(Session, 1), senderID);

    public void RevealGuildGift(IReadOnlyList<DisplayInfo> received, string? senderID)
    {
        var screen = RewardsUI.OpenUI(
            received, RewardsUI.Type.GuildGift, () => OnGuildGiftUIClosed?.Invoke(), guildGiftSender: MailboxManager.Instance.GetSender(senderID));

        // Otherwise anyone who waits for the screen to close would wait for ever.
        if (screen is null)
            OnGuildGiftUIClosed?.Invoke();
    }

    void IPlayerGuild.GetPlayerGuild(Action<GuildInfo?> onComplete) => GetPlayerGuild((_, guild) => onComplete(guild));

    void IPlayerGuild.RequestGoalsReset(string guildID, NetworkErrorHandler errorHandler) => RequestGoalsReset(guildID, null, errorHandler);

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        PlayerDataManager.Instance.OnCachedDataCleared += ForgetGuild;
        PlayerDataManager.Instance.OnPollsStart += StartPolls;
        PlayerDataManager.Instance.OnPollsStart += RestartZigguratPoll;
        PlayerDataManager.Instance.OnAdditionalEncounterProcessor += OnAdditionalEncounterProcessor;
        Session.OnGuildUpdated += OnGuildChanged;
    }

    protected override bool DisplayError(GuildErrorCode errorCode) => errorCode != GuildErrorCode.None;

    protected override Type GetGuildSettingsType() => typeof(GuildSettingsResponse);

    /// <summary>Does nothing, because the service itself enters the guild in the player's profile.</summary>
    protected override void UpdateGuildPlayerData() { }

    protected override void RegisterOnPlayerDataLoaded(Action callback) => SaveDataManager.OnPlayerDataLoaded += callback;

    protected override void OnPlayerDataLoaded()
    {
        base.OnPlayerDataLoaded();
        ForgetGuild();
        m_isLoading = false;
        GetStartupData(null);
    }

    protected override void OnGetPlayerGuildAnswer(JObject answer) =>
        Session.Identity.LastJoinGuildTime = answer.Number(ServiceRoutes.LAST_JOIN_FIELD);

    /// <summary>Also requests the members' profiles, all at once.</summary>
    protected override void OnGetGuildMembersSuccess(GetGuildMembersResponse answer, GuildInfo guild)
    {
        base.OnGetGuildMembersSuccess(answer, guild);
        foreach (var member in answer.Members.OfType<GuildMemberInfo>())
            PublicPlayerInfoManager.Instance.GetPublicPlayerData(member.PlayerID);
        answer.Members.Sort(GuildMemberComparer.Instance);
        m_guildMembers = answer.Members;
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
        OnLocalGuildMembersUpdated?.Invoke(m_guildMembers);
    }

    protected override void OnMakeGuildDonationSuccess(GuildBaseResponse answer) =>
        PlayerDataManager.Instance.UpdateCache(nameof(MakeGuildDonation), (answer as MORVGuildDonationResponse)?.InventoryMods);

    protected override void OnUpdateMembershipSuccess(GuildBaseResponse answer)
    {
        base.OnUpdateMembershipSuccess(answer);
        OnMembershipRequested?.Invoke();
    }

    private static bool Passes(int requirementsTID) => RequirementsHelper.TestRequirement(requirementsTID, new EventParticipant(Session));

    /// <summary>Called when the player's data is about to be replaced, possibly with that of the same player.</summary>
    private void ForgetGuild()
    {
        m_guildBeforeLoad = LocalGuildID ?? m_guildBeforeLoad;
        m_isLoading = true;
        SetLocalGuildInfo(null);
        Session.Identity.LastJoinGuildTime = 0;
    }

    private void OnGuildChanged()
    {
        OnModificationsApplied?.Invoke();
        GetPlayerGuild();
    }
}
