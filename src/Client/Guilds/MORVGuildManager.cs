using Newtonsoft.Json.Linq;
using Platform.Guilds;

namespace MORV.Client;

/// <summary>The player's guild as the game knows it: its level, its points, its members.</summary>
[StartsWithGame(StartOrder.Guilds)]
public sealed partial class MORVGuildManager : GuildManager, IPlayerGuild
{
    /// <summary>The guild is fetched out of turn no more often than this.</summary>
    public const int FORCED_GUILD_UPDATE_TIME_SECONDS = 60;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(MORVGuildManager));

    private List<GuildMemberInfo> m_guildMembers = [];
    private DateTime m_lastForcedGuildInfoUpdateTime = DateTime.UnixEpoch;

    /// <summary>The guild before the player's data was loaded anew: while that lasts they haven't left it.</summary>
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

    /// <summary>With a guild's members, in their order. It may be another guild than the player's.</summary>
    public static event Action<IReadOnlyList<GuildMemberInfo>>? OnLocalGuildMembersUpdated;

    /// <summary>Somebody who has asked to join was answered.</summary>
    public static event Action? OnMembershipRequested;

    /// <summary>The player was in a guild, and isn't any more.</summary>
    public static event Action? OnLocalPlayerRemovedFromGuild;

    public static event Action? OnLocalPublicGuildDataUpdated, OnLocalPrivateGuildDataUpdated;

    /// <summary>The player has seen what a gift to the guild has brought.</summary>
    public static event Action? OnGuildGiftUIClosed;

    /// <summary>An answer has changed the guild's points or experience.</summary>
    public static event Action? OnModificationsApplied;

    public static new MORVGuildManager Instance => (MORVGuildManager)GuildManager.Instance;

    public static GuildSettings GuildSettings => Session.GuildSettings;

    /// <summary>Null while the player is in no guild.</summary>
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

    /// <summary>Those that were last asked for, in their order.</summary>
    public IReadOnlyList<GuildMemberInfo> GuildMembers => m_guildMembers;

    /// <summary>
    /// What a player wrote stays as it is. The inhabitants' notes come in the language of the game, and so does the one that hangs
    /// there until somebody writes another.
    /// </summary>
    public string MessageOfTheDay => LocalGuildInfo is not { MotD: var note } ? ""
        : note.Length == 0 ? GuildSettings.m_guildDefaultMOTDText.Text ?? ""
        : InhabitantTranslator.Translate(note);

    public bool IsPlayerRequirementMetToUseGuildsFeature => Passes(GuildSettings.m_joinGuildRequirements);
    public bool IsPlayerRequirementMetToCreateGuild => Passes(GuildSettings.m_createGuildRequirements);

    protected override string API_NAME => GUILD_API;
    protected override bool CanStart => LoginManager.Instance.HasLoggedIn && PersistManager.Instance.IsReady;
    protected override bool HasGuildSettings => GuildSettings.m_guildProgressionCostTID != tid.NULL;

    /// <summary>For a text: as players wrote it, and the inhabitants' in the language of the game.</summary>
    public static Verbatim NameOf(GuildInfo guild) => new(InhabitantTranslator.Translate(guild.Name));

    public bool CanLocalPlayerChangeBanner() => LocalPlayerInfo is { Role: not GuildMemberRole.MEMBER };

    public bool CanLocalPlayerChangeMOTD() => LocalGuildInfo is not null && CanLocalPlayerChangeBanner();

    public override void SetLocalGuildInfo(GuildInfo? guild)
    {
        var (knownID, previousID) = (LocalGuildID, LocalGuildID ?? m_guildBeforeLoad);
        base.SetLocalGuildInfo(guild);
        m_lastForcedGuildInfoUpdateTime = Clock.UtcNow;

        (Session.Identity.GuildID, Session.Identity.Guild) = (guild?.GuildID ?? "", guild);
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

    /// <summary>Applies what a call of the console has changed. All other answers bring theirs by the session.</summary>
    public static void UpdateGuildInfo(GuildModifications? guildMods) => Session.UpdateGuild(guildMods);

    /// <summary>Somebody has said that the guild looks different now.</summary>
    public void ForcedUpdateGuildInfo()
    {
        var now = Clock.UtcNow;
        if ((now - m_lastForcedGuildInfoUpdateTime).TotalSeconds < FORCED_GUILD_UPDATE_TIME_SECONDS)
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

        // Whoever waits for its end mustn't wait for ever.
        if (screen is null)
            OnGuildGiftUIClosed?.Invoke();
    }

    void IPlayerGuild.GetPlayerGuild(Action<GuildInfo?> onComplete) => GetPlayerGuild((_, guild) => onComplete(guild));

    /// <summary>The letter may be the first that the game hears of the guild. Then the player is told, too.</summary>
    void IPlayerGuild.RequestGoalsReset(string guildID, NetworkErrorHandler errorHandler)
    {
        if (LocalGuildID != guildID)
            GetPlayerGuild((_, guild) => GuildToastUI.OpenUI(guild));
        RequestGoalsReset(guildID, null, errorHandler);
    }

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

    /// <summary>Nothing to do: the service has the player's profile name the guild by itself.</summary>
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

    /// <summary>Their profiles are asked for at once, in one go.</summary>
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

    /// <summary>The player that was is about to be replaced, perhaps by themselves.</summary>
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
