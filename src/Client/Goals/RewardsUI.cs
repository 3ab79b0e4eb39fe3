namespace MORV.Client;

/// <summary>Shows what the player has just been given, as cards dealt from a chest.</summary>
public partial class RewardsUI : Component
{
    private const int NO_PLACEMENT = -1;

    [FromLayout] private readonly Label m_title = null!;
    [FromLayout] private readonly Label m_description = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_displayInfoList = null!;

    /// <summary>One for each <see cref="Type"/>.</summary>
    [FromLayout] private readonly List<LocalizationText> m_titles = [];

    /// <summary>Shown when patronage is among the rewards.</summary>
    [FromLayout] private readonly SceneObject m_vipPanelAnchor = null!;

    /// <summary>Shown when the bag had no room for some of them.</summary>
    [FromLayout] private readonly SceneObject m_storageButton = null!;

    [FromLayout] private readonly Label m_leagueText = null!, m_placementText = null!;
    [FromLayout] private readonly Image m_leagueIcon = null!;
    [FromLayout] private readonly PublicPlayerDataPanel m_guildAvatar = null!;
    [FromLayout] private readonly Label m_guildPlayerText = null!;

    /// <summary>For developers: the raw data of the rewards.</summary>
    [FromLayout] private readonly Label m_dataDisplayer = null!;

    private Action? m_onClose;

    /// <summary>In the order of <see cref="m_titles"/>.</summary>
    public enum Type
    {
        Treasure,
        Victory,
        NewPvPLeagueRewards,
        RepeatingPvPLeagueRewards,
        ExpertsEdge,
        TreasureThiefDaily,
        TreasureThiefMonthly,
        GuildGift,
        Tournament_Beast,
        Tournament_Dwarf,
        Tournament_Elf,
        Tournament_Human,
        Tournament_Orc,
        Tournament_Saurian,
        Tournament_Wild,
        Tournament_SeasonEnd,
    }

    /// <param name="encounterOwner">The dungeon in which they were won. A video may bring a further share.</param>
    /// <param name="league">The league or tournament in which they were won.</param>
    /// <param name="guildGiftSender">Only for guild gifts.</param>
    /// <param name="placement">The place in the tournament, counted from 0; negative if there is none.</param>
    /// <returns>Null if there is nothing to show. <paramref name="onClose"/> isn't called then.</returns>
    public static RewardsUI? OpenUI(
        IEnumerable<DisplayInfo>? displayInfos, Type type = Type.Treasure, Action? onClose = null, DungeonEncounterOwner? encounterOwner = null,
        AppearanceComponent? league = null, IAuthUser? guildGiftSender = null, long placement = NO_PLACEMENT)
    {
        var rewards = (displayInfos ?? []).OfType<MORVDisplayInfo>().ToList();
        if (rewards.Count > 0 && type is Type.NewPvPLeagueRewards or Type.RepeatingPvPLeagueRewards)
            PvPManager.CloseLeagueScreens();
        var screen = rewards.Count > 0 ? UIManager.OpenTracked<RewardsUI>(GetUITID(type)) : null;
        screen?.Initialize(rewards, type, onClose, encounterOwner, league, guildGiftSender, placement);
        return screen;
    }

    public void Initialize(
        List<MORVDisplayInfo> rewards, Type type, Action? onClose = null, DungeonEncounterOwner? encounterOwner = null,
        AppearanceComponent? league = null, IAuthUser? guildGiftSender = null, long placement = NO_PLACEMENT)
    {
        m_onClose = onClose;
        m_encounterOwner = encounterOwner;
        SetTitle(m_titles[(int)type]);
        SetDescription(null);
        ShowDisplayData(null);
        SetLeague(league, placement);
        SetGuildGiftSender(type, guildGiftSender);
        m_displayInfoList.Initialize(rewards, "Rewards");
        m_displayInfoList.Owner.Get<CardFan>()!.Deal();
        m_vipPanelAnchor.IsActive = rewards.Exists(reward =>
            reward is DescriptorDisplayInfo { Descriptor: var shown } && shown.TID == MORVUISettings.Instance.VipXPDescriptorTID);
        m_storageButton.IsActive = RewardsHelper.HasStoredAny(rewards);
        RewardsHelper.CheckForStorageHowItWorks(rewards);
        RefreshWatchAds();
        AudioManager.PlaySound("chest");
    }

    public void SetTitle(LocalizationText text, MadlibBlock? madlibs = null) => m_title.SetText(text, madlibs);

    public void SetDescription(LocalizationText? text, MadlibBlock? madlibs = null) => m_description.SetText(text, madlibs);

    public void ShowDisplayData(string? text)
    {
        m_dataDisplayer.SetVerbatim(text);
        m_dataDisplayer.Owner.IsActive = !string.IsNullOrWhiteSpace(text);
    }

    public void SetGuildGiftSender(Type type, IAuthUser? sender)
    {
        var giver = type == Type.GuildGift ? sender : null;
        m_guildPlayerText.SetMadlibArgs("PlayerName", () => InhabitantTranslator.Translate(giver?.UserName));
        m_guildPlayerText.Owner.IsActive = giver is not null;
        m_guildAvatar.Owner.IsActive = giver is not null;
        if (giver?.PlayerHandle is not { } handle)
            return;
        m_guildAvatar.Initialize(handle.ID);
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }

    [FromLayout]
    public void ShowStorageHowItWorks() => HowItWorksUI.OpenUI(MORVUISettings.Instance.StorageHowItWorksUITID);

    [FromLayout]
    public void OnContinueClicked() => CloseUI();

    /// <summary>Closes the screen. If the player has a new patron level, that is shown next.</summary>
    public void CloseUI()
    {
        // In the shop, patronage has just been bought, so a new patron level is shown at once.
        if (UIManager.Instance.GetUI<ShopUI>() is { IsLive: true })
            VipUI.TryShowVipLevelUp();
        else
            HomeUI.QueueOrOpenPopUp(VipUI.TryShowVipLevelUp, pushToFront: true);
        var onClose = m_onClose;
        m_onClose = null;
        UIManager.CloseUI(this);
        onClose?.Invoke();
    }

    protected override void OnActivated()
    {
        if (MORVMarketingManager.Instance is { } marketing)
            Listen(marketing, nameof(marketing.OnAdComplete), OnAdRewardGranted);
    }

    protected override void OnDeactivated()
    {
        m_onClose = null;
        m_encounterOwner = null;
    }

    private static int GetUITID(Type type)
    {
        var settings = MORVUISettings.Instance;
        return type switch
        {
            Type.NewPvPLeagueRewards or Type.RepeatingPvPLeagueRewards => settings.PvPRewardsUITID,
            Type.ExpertsEdge => settings.ExpertsEdgeRewardsUITID,
            Type.TreasureThiefDaily or Type.TreasureThiefMonthly => settings.TreasureThiefRewardsUITID,
            Type.GuildGift => settings.GuildGiftRewardsUITID,
            Type.Tournament_Beast => settings.PvPTournamentRewardUITID_Beast,
            Type.Tournament_Dwarf => settings.PvPTournamentRewardUITID_Dwarf,
            Type.Tournament_Elf => settings.PvPTournamentRewardUITID_Elf,
            Type.Tournament_Human => settings.PvPTournamentRewardUITID_Human,
            Type.Tournament_Orc => settings.PvPTournamentRewardUITID_Orc,
            Type.Tournament_Saurian => settings.PvPTournamentRewardUITID_Saurian,
            Type.Tournament_Wild => settings.PvPTournamentRewardUITID_Wild,
            Type.Tournament_SeasonEnd => settings.PvPTournamentRewardUITID_SeasonEnd,
            _ => settings.RewardsUITID,
        };
    }

    private void SetLeague(AppearanceComponent? league, long placement)
    {
        m_leagueIcon.ApplySprite(league?.SpriteTID ?? 0);
        m_leagueIcon.Owner.IsActive = league is not null;
        m_leagueText.SetMadlibArgs("LVL", league?.Name);
        m_leagueText.Owner.IsActive = league is not null && placement < 0;
        m_placementText.SetMadlibArgs("AMT", placement + 1);
        m_placementText.Owner.IsActive = placement >= 0;
    }
}
