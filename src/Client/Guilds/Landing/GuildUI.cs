using Platform.Guilds;
using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>The screen over the guild's landing map, from which everything in the guild can be reached. It replaces the hub's screen.</summary>
public sealed partial class GuildUI : Component, IHomeMap
{
    [PublicAPI] public const string GUILD_BOSS_FIGHT_NAME = "GuildBossFight";

    [FromLayout] private readonly GuildBannerIconEntry m_bannerIconEntry = null!;

    /// <summary>The shop where players spend what they earn in the guild.</summary>
    [FromLayout] private readonly int m_storeFrontIndex;

    /// <summary>The tab that is opened in the guild's shop.</summary>
    [FromLayout] private readonly int m_storeTID;

    [FromLayout] private readonly SceneObject m_editMOTDButton = null!;
    [FromLayout] private readonly Label m_guildMemberCountText = null!, m_guildNameText = null!, m_guildMOTDText = null!;
    [FromLayout] private readonly Label m_chestProgressText = null!, m_activityPointsText = null!;
    [FromLayout] private readonly Image m_chestProgressFill = null!, m_activityPointsIcon = null!;

    /// <summary>The names below the objects on the map that can be clicked.</summary>
    [FromLayout] private readonly List<GuildMapSceneryObjectUI> m_names = [];

    private GuildLandingMapDisplay? m_mapDisplay;
    private TimerAbsolute? m_refreshGuildInfoTimer, m_refreshGuildMembersInfoTime;

    /// <summary>Whether the screen is closing. Its buttons do nothing then.</summary>
    private bool m_isExitingGuilds;

    private bool m_playerRequestedToLeave;

    private static MORVGuildManager Manager => MORVGuildManager.Instance;
    private static GuildSettings Settings => Session.GuildSettings;

    /// <returns>The screen that is already open, unchanged, or a new one.</returns>
    public static GuildUI? OpenUI(int targetTID = tid.NULL, int targetShopTID = tid.NULL, string focusBundleSKU = "")
    {
        if (UIManager.Instance.GetUI<GuildUI>() is { } open)
            return open;
        var screen = UIManager.OpenTracked<GuildUI>(MORVUISettings.Instance.GuildUITID);
        screen?.Initialize(targetTID, targetShopTID, focusBundleSKU);
        return screen;
    }

    public void Initialize(int targetTID, int targetShopTID, string focusBundleSKU)
    {
        m_isExitingGuilds = false;
        m_playerRequestedToLeave = false;
        m_mapDisplay = new();
        m_mapDisplay.Init(targetTID, targetShopTID, focusBundleSKU, this);
        if (m_mapDisplay.GuildLandingMapAppearance is { } map)
            m_names.ForEach(name => name.Init(map, Vector3.Zero, map.Camera));
        PrepareTutorials();
        m_editMOTDButton.IsActive = false;
        m_bannerIconEntry.ApplyLocalClickAction(OnBannerClicked);
        RefreshWithCurrentGuildInfo();
        RefreshGuildMembersInfo();
        StartRoutine(CheckForGuildGiftCR());
    }

    public void OpenSecondaryUI(int targetTID, int targetShopTID, string focusBundleSKU) =>
        m_mapDisplay?.OpenSecondaryUI(targetTID, targetShopTID, focusBundleSKU, this);

    public void OpenGuildShop(string? focusBundleSKU)
    {
        if (!m_isExitingGuilds)
            ShopUI.OpenUI(new ShopUI.OpenShopArgs(m_storeFrontIndex, m_storeTID), focusBundleSKU);
    }

    [FromLayout]
    public void OnGoalsButtonClicked() => GoalsUI.OpenUI(MORVUISettings.Instance.GuildGoalsUITID, GoalType.Guild);

    public void RestartTimers()
    {
        KillTimers();
        StartTimers();
    }

    public void RefreshGuildInfo() => Manager.GetPlayerGuild();

    public void RefreshGuildMembersInfo()
    {
        if (Manager.LocalGuildInfo is not { } guild)
            return;
        Manager.GetMembers(guild, (code, _) =>
        {
            if (code == GuildErrorCode.None && IsLive)
                m_editMOTDButton.IsActive = Manager.CanLocalPlayerChangeMOTD();
        });
    }

    /// <summary>Leaves the screen. Does nothing if it is already closing for another reason.</summary>
    public void ExitGuildsScreen(bool playerGotKicked)
    {
        if (m_isExitingGuilds)
            return;
        m_isExitingGuilds = true;

        // If the player is no longer in the guild, all open screens are about something that isn't theirs any more.
        if (Manager.LocalGuildInfo is null)
        {
            GameManager.Instance.CurrentGamePhase?.CloseTrackedUIsNotOfType<IHomeMap>();
        }
        else
        {
            GameManager.Instance.CurrentGamePhase?.CloseTrackedUIsByType<GuildMembersUI>();
            GameManager.Instance.CurrentGamePhase?.CloseTrackedUIsByType<GuildChatUI>();
        }
        CloseGuildLandingMap(reopenHomeUI: true);

        // The guild chat may have told the player already.
        if (playerGotKicked && !MessageBox.IsShowing(Settings.KickedOutOfGuildText))
            MessageBox.OK(Settings.KickedOutOfGuildText);
    }

    public void CloseGuildLandingMap(bool reopenHomeUI)
    {
        if (UIManager.ShuttingDown)
            return;
        m_isExitingGuilds = true;

        // Deactivate the screen at once, because the hub sets up its own table in this frame.
        Owner.IsActive = false;
        UIManager.CloseUI(this);
        if (reopenHomeUI && !UIManager.Instance.IsOpen<HomeUI>())
            HomeUI.OpenUI();
    }

    void IHomeMap.CloseMap() => CloseGuildLandingMap(reopenHomeUI: false);

    bool IHomeMap.Holds(HomePhase.Destination destination) => HomePhase.IsGuildDestination(destination);

    void IHomeMap.OpenSecondaryUI(HomePhaseDestinationInfo info) =>
        OpenSecondaryUI(info.TargetTID, info.DestinationStoreTID, info.FocusBundleSKU ?? "");

    protected override void OnActivated()
    {
        ResourcesUI.PushResourcesState(this, MORVUISettings.Instance.ActivityResourcesState);
        Listen(typeof(GuildManager), nameof(GuildManager.OnGuildMemberAdded), OnMembersChanged);
        Listen(typeof(GuildManager), nameof(GuildManager.OnGuildMemberRemoved), OnMembersChanged);
        Listen(typeof(GuildManager), nameof(GuildManager.OnLocalGuildUpdated), RefreshWithCurrentGuildInfo);
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnLocalPublicGuildDataUpdated), RefreshWithCurrentGuildInfo);
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnLocalPrivateGuildDataUpdated), RefreshWithCurrentGuildInfo);
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnModificationsApplied), RefreshWithCurrentGuildInfo);
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnLocalPlayerRemovedFromGuild), OnRemovedFromGuild);
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnGuildGiftUIClosed), OnGuildGiftClosed);
        Listen(typeof(GuildMembersUI), nameof(GuildMembersUI.OnPlayerRequestedToLeaveGuild), OnPlayerRequestedToLeave);
        Listen(typeof(GuildEditMOTDUI), nameof(GuildEditMOTDUI.OnMOTDChanged), RefreshGuildInfo);
        Listen(typeof(GuildRenameUI), nameof(GuildRenameUI.OnGuildNameChanged), RefreshCurrentGuildName);
        Listen(typeof(GuildCustomizationUI), nameof(GuildCustomizationUI.OnGuildBannerChangeSuccess), RefreshCurrentGuildBanner);
        AudioManager.StartMusic("hub");
        RestartTimers();
    }

    protected override void OnDeactivated()
    {
        ResourcesUI.PopResourcesState(this);
        KillTimers();
        AbortTutorials();
        m_mapDisplay?.Deinit();
        m_mapDisplay = null;
    }

    private void StartTimers()
    {
        m_refreshGuildInfoTimer = new(recurring: true, _ => RefreshGuildInfo(), Settings.RefreshGuildInfoTime);
        m_refreshGuildMembersInfoTime = new(recurring: true, _ => RefreshGuildMembersInfo(), Settings.RefreshGuildMembersTime);
        m_refreshGuildInfoTimer.Reset();
        m_refreshGuildMembersInfoTime.Reset();
    }

    private void KillTimers()
    {
        m_refreshGuildInfoTimer?.RemoveFromProcessing();
        m_refreshGuildMembersInfoTime?.RemoveFromProcessing();
        m_refreshGuildInfoTimer = m_refreshGuildMembersInfoTime = null;
    }

    private void OnMembersChanged(GuildErrorCode code) => RefreshGuildInfo();

    private void OnPlayerRequestedToLeave() => m_playerRequestedToLeave = true;

    private void OnRemovedFromGuild() => ExitGuildsScreen(playerGotKicked: !m_playerRequestedToLeave);

    private void RefreshWithCurrentGuildInfo()
    {
        if (Manager is not { LocalGuildInfo: { } guild, LocalPublicGuildData: { } publicData, LocalPrivateGuildData: { } privateData })
            return;
        m_guildMemberCountText.SetMadlibArgs("CUR", guild.MemberCount, refresh: false);
        m_guildMemberCountText.SetMadlibArgs("MAX", Manager.MaximumMembers(publicData));
        m_guildMOTDText.SetMadlibWords("TEXT", () => new Verbatim(Manager.MessageOfTheDay).ToString());
        RefreshCurrentGuildName();
        RefreshCurrentGuildBanner();

        var points = AssetCacher.Instance.CacheAsset<DescriptorTemplate>(Settings.ActivityPointDescriptorTID);
        m_activityPointsIcon.ApplySprite(points?.UISpriteTID ?? tid.NULL);
        SetChestFill(privateData.GuildChestPoints, Settings.GuildChestMeterMax);
        if (Settings.GetGuildProgression(Session.Loader) is not { } levels)
            return;
        m_activityPointsText.SetMadlibArgs("CUR", privateData.ActivityPoints, refresh: false);
        m_activityPointsText.SetMadlibArgs("MAX", publicData.GetActivityPointBankSize(levels));
    }

    private void RefreshCurrentGuildName()
    {
        if (Manager is { LocalGuildInfo: { } guild, LocalPublicGuildData: not null })
            m_guildNameText.SetMadlibArgs("GUILD_NAME", MORVGuildManager.NameOf(guild));
    }

    private void RefreshCurrentGuildBanner()
    {
        if (Manager is not { LocalGuildInfo: not null, LocalPublicGuildData: not null })
            return;
        m_bannerIconEntry.ApplyFromLocal();
    }

    private void SetChestFill(int amount, int max)
    {
        m_chestProgressText.SetMadlibArgs("CUR", amount, refresh: false);
        m_chestProgressText.SetMadlibArgs("MAX", max);
        m_chestProgressFill.Fill = max < 1 ? 0 : Math.Clamp((float)amount / max, 0, 1);
    }

    [FromLayout]
    private void OnCloseClicked() => ExitGuildsScreen(playerGotKicked: false);

    private void OnBannerClicked()
    {
        if (!m_isExitingGuilds && Manager.LocalGuildInfo is not null)
            GuildOverviewUI.OpenUI();
    }

    [FromLayout]
    private void OnEditMOTDClicked()
    {
        if (!m_isExitingGuilds)
            GuildEditMOTDUI.OpenUI();
    }

    [FromLayout]
    private void OnMembersClicked()
    {
        if (m_isExitingGuilds || Manager.LocalGuildInfo is not { } guild)
            return;
        GuildMembersUI.OpenUI(guild, previouslyApplied: false, onRefreshGuildInfo: null);
        RefreshGuildInfo();
    }

    [FromLayout]
    private void OnChatClicked()
    {
        if (m_isExitingGuilds)
            return;
        GuildChatUI.OpenUI();
        RefreshGuildInfo();
    }

    [FromLayout]
    private void OnShopClicked() => OpenGuildShop(null);

    [FromLayout]
    private void OnChestClicked() =>
        AssetCacher.Instance.CacheAsset<DescriptorTemplate>(Settings.GuildChestDescriptorTID)?.OpenInspector();

    [FromLayout]
    private void OnInfoClicked()
    {
        if (!m_isExitingGuilds)
            HowItWorksUI.OpenUI(MORVUISettings.Instance.GuildHowItWorksUITID);
    }
}
