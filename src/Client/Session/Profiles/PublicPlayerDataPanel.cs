namespace MORV.Client;

/// <summary>
/// The card of any player. It's filled once their profile is loaded, and updated when that changes. A layout only has the parts that it
/// needs.
/// </summary>
public sealed class PublicPlayerDataPanel : Component
{
    [FromLayout] private readonly Label? m_playerTitleText, m_playerNameText, m_lastSeenLabel, m_playerLevelText, m_vipLevelText, m_libraryPowerText;
    [FromLayout] private readonly Label? m_guildNameText, m_guildLevelText, m_guildWeeklyContributionText, m_pvpLeagueNameText;
    [FromLayout] private readonly Image? m_squarePlayerAvatarImage, m_nonSquarePlayerAvatarImage, m_avatarFrameImage, m_guildIcon, m_pvpLeagueIcon;
    [FromLayout] private readonly SceneObject? m_loadingSwirly, m_guildIconParent, m_vipBadge;

    /// <summary>Captions and backgrounds that belong to the texts, and are only shown together with them.</summary>
    [FromLayout] private readonly List<SceneObject> m_shownWithText = [];

    [FromLayout] private readonly SceneObject? m_pvpLeagueParent;

    private string m_playerHandleID = "";

    /// <summary>Called each time the panel has been filled.</summary>
    public Action? OnFinishedLoading { get; set; }

    /// <summary>The team that was passed to <see cref="Initialize"/>, or null.</summary>
    public CombatTeam? CombatTeam { get; private set; }

    /// <summary>The profile at the time of the last refresh.</summary>
    public MORVPublicPlayerData? PlayerPublicData { get; private set; }

    public bool IsLoadingPublicData => PlayerPublicData?.PlayerInfoProvider is not { IsLoaded: true };

    /// <param name="onFinishedLoading">Added to the callbacks of earlier calls.</param>
    public void Initialize(string playerHandleID, CombatTeam? team = null, Action? onFinishedLoading = null)
    {
        m_playerHandleID = playerHandleID;
        CombatTeam = team;
        ShowText(false);
        m_vipBadge?.IsActive = false;
        Show(false, m_squarePlayerAvatarImage, m_nonSquarePlayerAvatarImage, m_avatarFrameImage);
        OnFinishedLoading += onFinishedLoading;
        SetLoading(true);
        Refresh();
    }

    public void Refresh()
    {
        PlayerPublicData = m_playerHandleID.Length == 0 ? null : PublicPlayerInfoManager.Instance.GetPublicPlayerData(m_playerHandleID);
        if (PlayerPublicData is not { } profile || IsLoadingPublicData)
        {
            HideUIElementsForLoad();
            return;
        }

        if (CombatTeam is not null && profile.PlayerInfoProvider is PvPGeneratedTeamPlayerInfoProvider)
            profile.m_playerLevel = CombatTeam.Combatants.OfType<CombatantSaveData>().Max(hero => (int?)hero.Progress.m_level) ?? 0;
        ShowText(true);
        RefreshTexts(profile);
        RefreshLeague(profile);
        RefreshGuild(profile);
        SpriteHelpers.UpdateSprite(m_avatarFrameImage, profile.GetAvatarFrameSpriteTID());
        profile.LoadPlayerIcon(sprite =>
        {
            if (!StillShows(profile))
                return;
            MORVUserManager.SetAvatarSprite(m_squarePlayerAvatarImage, m_nonSquarePlayerAvatarImage, sprite);
            SetLoading(false);
        });
    }

    public void SetLoading(bool isLoading)
    {
        m_loadingSwirly?.IsActive = isLoading;
        if (!isLoading)
            OnFinishedLoading?.Invoke();
    }

    public void ShowText(bool show)
    {
        Show(show, m_playerTitleText, m_playerNameText, m_playerLevelText, m_vipLevelText, m_guildNameText, m_guildWeeklyContributionText,
            m_libraryPowerText, m_lastSeenLabel, m_pvpLeagueNameText);
        m_shownWithText.ForEach(part => part.IsActive = show);
    }

    public void HideUIElementsForLoad()
    {
        Show(false, m_pvpLeagueNameText, m_pvpLeagueIcon, m_guildIcon, m_guildLevelText, m_playerLevelText, m_vipLevelText);
        m_pvpLeagueParent?.IsActive = false;
        m_guildIconParent?.IsActive = false;
    }

    public void RefreshGuildLevel(int level) => m_guildLevelText.SetMadlibArgs("AMT", level);

    public void OverwriteName(string? name) => m_playerNameText.SetMadlibArgs("NAME", new Verbatim(name));

    [FromLayout]
    public void OnShowInspectorClicked()
    {
        if (!IsLoadingPublicData)
            PlayerInspectorUI.OpenUI(m_playerHandleID);
    }

    protected override void OnActivated()
    {
        Listen(PublicPlayerInfoManager.Instance, nameof(PublicPlayerInfoManager.OnPlayerPublicDataUpdate), Refresh);
        Listen(typeof(ClientUserPlayerInfoProvider), nameof(ClientUserPlayerInfoProvider.OnUserLoaded), Refresh);

        // The answer may have arrived while the panel was inactive.
        if (m_playerHandleID.Length > 0 && IsLoadingPublicData)
            Refresh();
    }

    private static void Show(bool show, params ReadOnlySpan<Component?> parts)
    {
        foreach (var part in parts)
            part?.Owner.IsActive = show;
    }

    /// <summary>Pictures may arrive when the panel has gone, or shows another player.</summary>
    private bool StillShows(MORVPublicPlayerData profile) => this.Alive() && m_playerHandleID == profile.PlayerHandleID;

    private void RefreshTexts(MORVPublicPlayerData profile)
    {
        var title = profile.GetPlayerTitle();
        Show(!title.IsNullOrEmpty(), m_playerTitleText);
        if (title is not null)
            m_playerTitleText.SetMadlibArgs("PLAYERTITLE", title);
        if (profile.PlayerInfoProvider is PvPGeneratedTeamPlayerInfoProvider generated)
            m_playerNameText.SetMadlibArgs("NAME", generated.NameText);
        else
            OverwriteName(profile.GetPlayerName());
        m_playerLevelText.SetMadlibArgs("AMT", profile.PlayerLevelDisplay);
        m_vipLevelText.SetMadlibArgs("AMT", profile.VIPLevelDisplay);
        m_vipBadge?.IsActive = true;
        m_libraryPowerText.SetMadlibArgs("AMT", profile.CombatantLibraryPower);

        LastSeen.Show(m_lastSeenLabel, Session.UtcNow - profile.GetLastActivityTime());
    }

    private void RefreshLeague(MORVPublicPlayerData profile)
    {
        var league = Session.Loader.LoadAsset<PvPLeagueTemplate>(profile.PVPLeagueTID);
        SpriteHelpers.UpdateSprite(m_pvpLeagueIcon, league?.Appearance?.SpriteTID ?? tid.NULL);
        if (league?.Appearance is { } look)
            m_pvpLeagueNameText.SetMadlibArgs("LEAGUENAME", look.Name);
        Show(league is not null, m_pvpLeagueNameText, m_pvpLeagueIcon);
        m_pvpLeagueParent?.IsActive = league is not null;
    }

    private void RefreshGuild(MORVPublicPlayerData profile)
    {
        var contribution = Session.Identity.PrivateGuildData?.m_guildPointInfos.Find(points => points.PlayerID == m_playerHandleID);
        m_guildWeeklyContributionText.SetMadlibArgs("AMT", contribution?.Amount ?? 0);

        // The game only knows the contributions in the player's own guild.
        Show(profile.GuildID.Length > 0 && profile.GuildID == Session.Identity.GuildID, m_guildWeeklyContributionText);

        // The guild's data may arrive later than the player's.
        var guild = PublicPlayerInfoManager.Instance.GetGuildInfo(profile.GuildID);
        Show(guild is not null, m_guildIcon, m_guildNameText, m_guildLevelText);
        m_guildIconParent?.IsActive = guild is not null;
        if (guild is null)
            return;

        m_guildNameText.SetMadlibArgs("GUILD_NAME", MORVGuildManager.NameOf(guild));
        RefreshGuildLevel(guild.DeserializePublicData<MORVPublicGuildData>()?.GuildLevelDisplay ?? 0);
        if (m_guildIcon is null)
            return;
        SpriteHelpers.ClearSprite(m_guildIcon);
        m_guildIcon.Owner.IsActive = false;
        profile.LoadGuildIcon(banner =>
        {
            if (StillShows(profile))
            {
                m_guildIcon.Sprite = banner;
                m_guildIcon.Owner.IsActive = true;
            }
        });
    }
}
