namespace MORV.Client;

/// <summary>The screen for the guild boss, with the enemies who live in it, the rewards, and the buttons to fight it.</summary>
public sealed partial class GuildBossUI : Component
{
    [FromLayout] private readonly List<SceneObject> m_mimicsAnchors = [];
    [FromLayout] private readonly SceneObject? m_bossAnchor;
    [FromLayout] private readonly AppearanceVisualPanel? m_bossVisualPanel;
    [FromLayout] private readonly Label m_keyRegenTimerText = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;
    [FromLayout] private readonly CurrencyButtonObjects? m_autoWinFightButtons;
    [FromLayout] private readonly SceneObject? m_autoWinFightSpinner;

    private readonly List<CharacterEntry> m_mimicEntries = [];
    private int m_encounterTID;
    private CombatPhaseInitInfo? m_combatInitInfo;
    private RegeneratingCurrencyTemplate? m_bossKeyCurrency;
    private TimerAbsolute? m_currencyTimer;
    private CharacterEntry? m_bossEntry;

    private static GuildSettings Settings => Session.GuildSettings;

    public static void OpenUI()
    {
        if (!GameManager.ShuttingDown)
            UIManager.OpenTracked<GuildBossUI>(MORVUISettings.Instance.GuildBossUITID)?.Initialize();
    }

    public void Initialize()
    {
        DetermineAppropriateBossDifficulty();
        StartCurrencyTimer();
        RefreshAutoWinButton();
        RecreateCharacterEntries();
        RefreshRewardsDisplay();
    }

    public void StopCurrencyTimer()
    {
        m_currencyTimer?.RemoveFromProcessing();
        m_currencyTimer = null;
    }

    /// <summary>Shows how long it takes until there are new keys.</summary>
    public void RefreshCurrencyTimer(Timer? timer) => m_keyRegenTimerText.SetMadlibArgs(
        "TIME", () => Session.LocSettings.GenerateTimeTextForSeconds(m_bossKeyCurrency is { } keys ? CurrencyHelpers.GetTimeToRefill(keys) : 0));

    /// <summary>Whether the player has beaten the boss this week. Data from the week before is ignored.</summary>
    public bool AutoWinRewardsAvailable() => MORVGuildManager.Instance.GuildBossFightData is { } week && !week.ReadyForReset(Session.UtcNow)
        && week.m_playerData.Find(player => player.PlayerID == MORVUserManager.LocalPlayerHandleID)
            ?.GetEncounterScore(m_encounterTID).VictoryRewards is not null;

    public bool CanAffordAutoWin() => Session.CanSpendAmount(Settings.GuildBossFightCost);

    /// <summary>Finds the boss to fight. If there are several, nothing says how to choose among them, so there is none.</summary>
    public void DetermineAppropriateBossDifficulty()
    {
        m_encounterTID = Settings.GuildBossEncounters is [var only] ? only : tid.NULL;
        m_combatInitInfo = AssetCacher.Instance.CacheAsset<GuildBossFightEncounterTemplate>(m_encounterTID) is { } card
            ? CombatPhaseInitInfo.CreateGuildBossFightInitInfo(Session, card, Session.GetTeamByType(m_encounterTID))
            : null;
    }

    /// <summary>Starts the countdown, but only for keys that refill at a certain time of day.</summary>
    public void StartCurrencyTimer()
    {
        StopCurrencyTimer();
        m_bossKeyCurrency = Session.GetCurrencyTemplate(Settings.GuildBossFightCost?.ID) as RegeneratingCurrencyTemplate;
        m_keyRegenTimerText.Owner.IsActive = m_bossKeyCurrency is { m_restoreType: RegeneratingCurrencyTemplate.RestoreMethodType.TimeOfDay };
        if (!m_keyRegenTimerText.Owner.IsActive)
            return;
        m_currencyTimer = new(recurring: true, RefreshCurrencyTimer, 1);
        m_currencyTimer.Reset();
        RefreshCurrencyTimer(null);
    }

    public void RefreshAutoWinButton()
    {
        if (m_autoWinFightButtons is null || m_autoWinFightSpinner is null)
            return;
        m_autoWinFightSpinner.IsActive = true;
        MORVGuildManager.Instance.GetGuildBossFightInfo(_ =>
        {
            if (!IsLive)
                return;
            m_autoWinFightSpinner.IsActive = false;
            ShowAutoWinButton();
        });
    }

    public void RefreshRewardsDisplay()
    {
        var rewards = AccountingHelpers.GetDisplayInfos(Session, Settings.BossRewardPanelInfoTIDs);
        if (rewards.Count > 0)
            m_rewards.Initialize(rewards, nameof(GuildBossUI));
    }

    [FromLayout]
    public void OnFightClicked() => m_combatInitInfo?.TryOpenCharacterSelectUI();

    public void OnAutoWinButtonClicked()
    {
        if (HasKeyAndVipLevel())
            DungeonHelpers.SendAutoWin(m_encounterTID, m_combatInitInfo?.Owner, Initialize, CanAffordAutoWin, TellOfMissingKeys);
    }

    public void OnAutoWinLockedButtonClicked()
    {
        if (HasKeyAndVipLevel())
            MessageBox.OK(Session.LocSettings.GuildBossAutoWinLocked);
    }

    [FromLayout]
    public void OnLeaderboardClicked() => m_combatInitInfo?.OwnerOnScreen()?.OpenLeaderboard();

    [FromLayout]
    public void OnInfoClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.GuildBossHowItWorksUITID);

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), ShowAutoWinButton);

    protected override void OnDeactivated()
    {
        StopCurrencyTimer();
        DestroyCharacterEntries();
        m_combatInitInfo = null;
        m_rewards.Clear();
    }

    private void ShowAutoWinButton()
    {
        var cost = m_combatInitInfo?.EncounterCard?.GetEntranceCost(Session);
        m_autoWinFightButtons?.Initialize(
            null, OnAutoWinButtonClicked, OnAutoWinLockedButtonClicked, cost, showAmtOnly: true, colorize: true, BalanceDisplayType.On);
        m_autoWinFightButtons?.SetInteractable(m_combatInitInfo is not null && Session.CanSpendAmount(cost) && AutoWinRewardsAvailable());
    }

    /// <summary>Tells the player what is missing, if anything is.</summary>
    private bool HasKeyAndVipLevel()
    {
        if (!CanAffordAutoWin())
        {
            TellOfMissingKeys();
            return false;
        }
        if (!VipProgressionCostTemplate.GetGuildBossAutoWinEnabled(Session))
        {
            NotEnoughVipUI.OpenUI(
                VipProgressionCostTemplate.GetLevelGuildBossAutoWinEnabled(Session), Session.LocSettings.IncreaseVipToUnlockAutoWin,
                showGoToVipButton: true);
            return false;
        }
        return true;
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);

    private static void TellOfMissingKeys() => ServiceManager.ShowErrorMessage(PlayerDataResponseStatus.CantAfford, "", null);
}
