namespace MORV.Client;

/// <summary>Shows the player's name, avatar, level, and the progress towards the next one. It also celebrates each new level.</summary>
public sealed class PlayerPanel : PlayerProgressionPanel<PlayerProgressionCostTemplate>
{
    /// <summary>The distance between the middle of the panel and the amounts that float up for a level's rewards.</summary>
    private const float AMOUNTS_ASIDE = 290;

    private static BooleanOrdinal sm_animating, sm_levelUpPending;

    [FromLayout] private readonly Label? m_playerHandleText;
    [FromLayout] private readonly Image? m_squarePlayerAvatarImage, m_nonSquarePlayerAvatarImage, m_avatarFrameImage;

    /// <summary>Whether this panel is one of those that <see cref="Animating"/> counts.</summary>
    private bool m_isAnimating;

    /// <summary>Whether the panel was deactivated while its bar was filling, and hasn't checked for changes since.</summary>
    private bool m_isCutOff;

    /// <summary>Called when everything that is due has been shown.</summary>
    private Action? m_onComplete;

    static PlayerPanel() => AppStatics.OnReset(() =>
    {
        sm_animating = default;
        sm_levelUpPending = default;
        OnXPLevelChangeAnimsTriggered = null;
    });

    /// <summary>Raised to make every visible panel show new XP and levels. A panel calls back when it is done.</summary>
    public static event Func<Action?, bool>? OnXPLevelChangeAnimsTriggered;

    /// <summary>Whether any panel is filling its bar.</summary>
    public static bool Animating => sm_animating;

    /// <summary>Whether the player has reached a level that hasn't been shown yet. Its rewards fly once the level-up screen has closed.</summary>
    public static bool IsLevelDue => sm_levelUpPending
        || Session.UserSaveData is { } player && player.DisplayedPlayerProgression.Level < player.PlayerProgression.Level;

    public override int ProgressionCostTID => Session.GameSettings.PlayerProgressionCostTID;

    /// <summary>The data of the level whose level-up screen is queued or open. The bar doesn't fill again before it has closed.</summary>
    private UserSaveData? DueLevel
    {
        get;
        set
        {
            if (value is null != field is null)
                sm_levelUpPending.Value = value is not null;
            field = value;
        }
    }

    private bool IsLevelUpPending => DueLevel is not null;

    /// <param name="onComplete">Called exactly once, even if there is no panel to show anything.</param>
    public static void TriggerXPLevelChangeAnims(Action? onComplete)
    {
        void CompleteOnce()
        {
            var complete = onComplete;
            onComplete = null;
            complete?.Invoke();
        }

        if (OnXPLevelChangeAnimsTriggered is { } panels)
            panels(CompleteOnce);
        else
            CompleteOnce();
    }

    /// <returns>False if there is nothing to show; <paramref name="onComplete"/> has then been called already.</returns>
    public bool CheckShouldStartXPLevelChangeAnims(Action? onComplete)
    {
        if (!ShouldAnimateXPLevelChange())
        {
            onComplete?.Invoke();
            return false;
        }
        m_onComplete += onComplete;
        StartXPFill(Complete);
        return true;
    }

    public bool ShouldAnimateXPLevelChange() => !m_isAnimating && !IsLevelUpPending
        && SaveData is { } real && DisplayedSaveData is { } shown && (real.XP, real.Level) != (shown.XP, shown.Level);

    [FromLayout]
    public void OnPlayerPanelClicked()
    {
        if (GameManager.Instance.CurrentGamePhase is CombatPhase)
            CombatSettingsUI.OpenUI();
        else
            OptionsUI.HandlePlayerAvatarClicked();
    }

    public override PlayerProgressionCostTemplate? GetProgressionAsset() => Session.GameSettings.GetPlayerProgression(Session.Loader);

    public override float ComputeFillTime(float fillPart, float currentFillAmount) => Session.GameSettings.PlayerXPFillSeconds;

    public override void CheckXPLevelChange()
    {
        m_isCutOff = false;
        CheckShouldStartXPLevelChangeAnims(null);
    }

    public override void OnXPFillStarted() => SetAnimating(true);

    /// <summary>Reports to the service what the player has been shown. If the level is complete, the next one is celebrated.</summary>
    public override bool HandlePotentialLevelUps(int moveToXP, int startXP, int endXP, Action? onComplete)
    {
        var shown = DisplayedSaveData!;
        var isLevelUp = moveToXP >= endXP && Math.Max(moveToXP, endXP) >= 1;
        if (isLevelUp)
            shown.SetLevel(shown.Level + 1);
        else
            StartTravelOfLevelRewards();

        // At the highest level there is no next one to move towards.
        shown.SetXP(moveToXP == 0 ? SaveData!.XP : moveToXP);
        if (!isLevelUp)
        {
            Report(shown, OnReported);
            return true;
        }
        var reached = DueLevel = UserData!.DeepCopy();
        SetAnimating(false);
        HomeUI.QueueOrOpenPopUp(() =>
        {
            // If the player has gone elsewhere meanwhile, the level is celebrated there.
            if (DueLevel == reached)
                OpenPlayerLevelUpUI(reached, onComplete);
        });
        return true;

        void OnReported()
        {
            SetAnimating(false);
            // On a board, new XP waits until the board asks for it, because a new level's screen would cover the dice.
            if (!ImmediateFillAnimsAllowed || !CopyNewXP() || !CheckShouldStartXPLevelChangeAnims(null))
                onComplete?.Invoke();
        }
    }

    /// <summary>While the bar fills, the player can't leave.</summary>
    public void SetAnimating(bool value)
    {
        if (value != m_isAnimating)
            m_isAnimating = sm_animating.Value = ResourcesPanel.BlockingUIOperation = value;
    }

    protected override void OnRefresh()
    {
        if (MORVUserManager.LocalPlayerHandleUserName is { Length: > 0 } name)
            m_playerHandleText.SetVerbatim(name);
        UpdateLooks();
    }

    protected override void OnActivated()
    {
        Listen(typeof(PlayerPanel), nameof(OnXPLevelChangeAnimsTriggered), OnTriggered);
        Listen(typeof(MORVUserManager), nameof(MORVUserManager.OnPlayerHandleRenamed), OnRefresh);
        Listen(Session, nameof(Session.OnUserDataUpdated), OnUserDataUpdated);
        base.OnActivated();
        if (m_isCutOff && !ImmediateFillAnimsAllowed)
            StartCheckXPLevelChangeCR();
    }

    protected override void OnDeactivated()
    {
        DueLevel = null;
        m_isCutOff |= m_isAnimating;
        SetAnimating(false);
        base.OnDeactivated();
        Complete();
    }

    private static void Report(IProgressionSaveData shown, Action? onComplete = null) =>
        PlayerDataManager.Instance.SetPlayerDisplayLevel(shown.Level, shown.XP, onComplete, new SilentNetworkErrorHandler());

    /// <summary>Copies XP that was gained while the bar was filling, and keeps what the bar shows.</summary>
    /// <returns>False if no XP was gained.</returns>
    private bool CopyNewXP()
    {
        if (SaveData is not { } known || DisplayedSaveData is not { } shown || Session.UserSaveData.PlayerProgression.XP <= known.XP)
            return false;
        UpdateUserData();
        DisplayedSaveData!.SetLevel(shown.Level);
        DisplayedSaveData.SetXP(shown.XP);
        return true;
    }

    private void OpenPlayerLevelUpUI(UserSaveData reached, Action? onComplete)
    {
        Report(reached.DisplayedPlayerProgression);
        if (PlayerLevelUpUI.OpenUI(reached, () => PlayerLevelClose(onComplete)) is null)
            PlayerLevelClose(onComplete);
    }

    /// <summary>Continues with the next new level, if there is one.</summary>
    private void PlayerLevelClose(Action? onComplete)
    {
        if (!IsLive || !IsLevelUpPending)
        {
            // The player went elsewhere from the level-up screen, so this panel is gone and its rewards can't fly from it.
            if (!IsLevelDue)
                SKUTravel.AbortTravel(AccountingHelpers.PLAYER_LEVEL_PROGRESSION);
            return;
        }

        DueLevel = null;
        SetAnimating(false);
        StartTravelOfLevelRewards();
        CopyNewXP();

        // Shows the XP of the new level. Without this, the old level's numbers would stay until the rewards have arrived.
        Refresh();
        if (!CheckShouldStartXPLevelChangeAnims(null))
            onComplete?.Invoke();
    }

    /// <summary>The rewards of a new level float up next to the panel, because a board's quest is below it.</summary>
    private void StartTravelOfLevelRewards() => SKUTravel.StartTravel(
        AccountingHelpers.PLAYER_LEVEL_PROGRESSION, Owner, MORVUISettings.Instance.FloatTextOffset,
        initialOffset: MORVUISettings.Instance.FloatTextOffset + new Vector2(AMOUNTS_ASIDE, 0));

    private void Complete()
    {
        var complete = m_onComplete;
        m_onComplete = null;
        complete?.Invoke();
    }

    private bool OnTriggered(Action? onComplete)
    {
        if (m_isAnimating || IsLevelUpPending)
        {
            m_onComplete += onComplete;
            return true;
        }
        UpdateUserData();
        return CheckShouldStartXPLevelChangeAnims(onComplete);
    }

    private void OnUserDataUpdated()
    {
        UpdateLooks();
        // The copy must not change while it is being shown.
        if (m_isAnimating || IsLevelUpPending)
            return;
        UpdateUserData();
        if (ImmediateFillAnimsAllowed)
            CheckXPLevelChange();
    }

    private void UpdateLooks()
    {
        MORVUserManager.SetAvatarSprite(
            m_squarePlayerAvatarImage, m_nonSquarePlayerAvatarImage, MORVUserManager.Instance?.GetLocalPlayerHandleAvatarSprite());
        m_avatarFrameImage?.ApplySprite(Session.SelectedAvatarFrameSpriteTID);
    }
}
