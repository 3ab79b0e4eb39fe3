namespace MORV.Client;

/// <summary>Who is playing: name, picture, Keeper level, and how far it is to the next. It tells the player of each new level.</summary>
public sealed class PlayerPanel : PlayerProgressionPanel<PlayerProgressionCostTemplate>
{
    /// <summary>Units from the panel's middle to the amounts that a level brings.</summary>
    private const float AMOUNTS_ASIDE = 290;

    private static BooleanOrdinal sm_animating, sm_levelUpPending;

    private readonly Label? m_playerHandleText;
    private readonly Image? m_squarePlayerAvatarImage, m_nonSquarePlayerAvatarImage, m_avatarFrameImage;

    /// <summary>Where renown flies to.</summary>
    private readonly SceneObject? m_travelTarget;

    /// <summary>Its own share of <see cref="Animating"/>.</summary>
    private bool m_isAnimating;

    /// <summary>It holds the currency bar: nobody walks out of a new level.</summary>
    private bool m_isBlocking;

    /// <summary>It was switched off while it filled, and hasn't looked since.</summary>
    private bool m_isCutOff;

    /// <summary>Who waits until all that is due has been shown.</summary>
    private Action? m_onComplete;

    static PlayerPanel() => AppStatics.OnReset(() =>
    {
        sm_animating = default;
        sm_levelUpPending = default;
        OnXPLevelChangeAnimsTriggered = null;
    });

    /// <summary>Every panel that can be seen shows what is due, and calls back when it is done.</summary>
    public static event Func<Action?, bool>? OnXPLevelChangeAnimsTriggered;

    /// <summary>A panel is filling its bar.</summary>
    public static bool Animating => sm_animating;

    /// <summary>A level was reached that the player hasn't been told of. What it brings flies when its screen has closed.</summary>
    public static bool IsLevelDue => sm_levelUpPending
        || Session.UserSaveData is { } player && player.DisplayedPlayerProgression.Level < player.PlayerProgression.Level;

    protected override int ProgressionCostTID => Session.GameSettings.m_playerProgressionCostTID;

    /// <summary>Whose level-up screen is on its way or open. The next fill waits for it, whatever else changes meanwhile.</summary>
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

    /// <summary>The throw itself has brought it. Its screen would cover the dice.</summary>
    private static bool IsLevelDueAfterWalk => IsLevelDue && Session.BoardGame?.Processor is { MovementHasFinished: false };

    /// <param name="onComplete">Runs once in any case, also when there is no panel to show anything.</param>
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

    /// <returns>False: nothing is due, and <paramref name="onComplete"/> has run.</returns>
    public bool CheckShouldStartXPLevelChangeAnims(Action? onComplete)
    {
        if (!ShouldAnimateXPLevelChange())
        {
            onComplete?.Invoke();
            return false;
        }
        m_onComplete += onComplete;
        if (SKUTravel.IsTraveling)
        {
            SetAnimating(true);
            StartRoutine(FillWhenAllIsThere());
        }
        else
        {
            StartXPFill(Complete);
        }
        return true;
    }

    public bool ShouldAnimateXPLevelChange() => !m_isAnimating && !IsLevelUpPending
        && SaveData is { } real && DisplayedSaveData is { } shown && (real.XP, real.Level) != (shown.XP, shown.Level);

    public void OnPlayerPanelClicked()
    {
        if (GameManager.Instance.CurrentGamePhase is CombatPhase)
            CombatSettingsUI.OpenUI();
        else
            OptionsUI.HandlePlayerAvatarClicked();
    }

    protected override PlayerProgressionCostTemplate? GetProgressionAsset() => Session.GameSettings.GetPlayerProgression(Session.Loader);

    protected override float ComputeFillTime(float fillPart, float currentFillAmount) => Session.GameSettings.m_playerXPFillSeconds;

    protected override void CheckXPLevelChange()
    {
        m_isCutOff = false;
        CheckShouldStartXPLevelChangeAnims(null);
    }

    protected override void OnXPFillStarted() => SetAnimating(true);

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
        Listen(typeof(SKUTravel), nameof(SKUTravel.OnArrived), OnArrived);
        SKUTravel.RegisterTravelTarget(AccountingHelpers.PLAYER_XP_SKU, m_travelTarget);
        base.OnActivated();
        if (m_isCutOff && !ImmediateFillAnimsAllowed)
            StartCheckXPLevelChangeCR();
    }

    protected override void OnDeactivated()
    {
        SKUTravel.UnregisterTravelTarget(AccountingHelpers.PLAYER_XP_SKU, m_travelTarget);
        DueLevel = null;
        m_isCutOff |= m_isAnimating;
        SetAnimating(false);
        base.OnDeactivated();
        Complete();
    }

    /// <summary>Tells the service how far the player has been shown. At the end of a band a new level is celebrated.</summary>
    protected override bool HandlePotentialLevelUps(int moveToXP, int startXP, int endXP, Action? onComplete)
    {
        var shown = DisplayedSaveData!;
        var isLevelUp = moveToXP >= endXP && Math.Max(moveToXP, endXP) >= 1;
        if (isLevelUp)
            shown.SetLevel(shown.Level + 1);
        else
            StartTravelOfLevelRewards();

        // At the highest level there is no band.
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
            // Whoever has gone elsewhere before is told there.
            if (DueLevel == reached)
                OpenPlayerLevelUpUI(reached, onComplete);
        });
        return true;

        void OnReported()
        {
            SetAnimating(false);
            if (IsLevelDueAfterWalk || !CopyNewXP() || !CheckShouldStartXPLevelChangeAnims(null))
                onComplete?.Invoke();
        }
    }

    private static void Report(IProgressionSaveData shown, Action? onComplete = null) =>
        PlayerDataManager.Instance.SetPlayerDisplayLevel(shown.Level, shown.XP, onComplete, new SilentNetworkErrorHandler());

    /// <summary>What has come while the bar was filling isn't in the copy yet. What was shown stays so.</summary>
    /// <returns>False: there is none.</returns>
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

    /// <summary>On to the next level, if there is one.</summary>
    private void PlayerLevelClose(Action? onComplete)
    {
        if (!IsLive || !IsLevelUpPending)
        {
            // From that screen the player has gone elsewhere: there is nothing left for its rewards to fly from.
            if (!IsLevelDue)
                SKUTravel.AbortTravel(AccountingHelpers.PLAYER_LEVEL_PROGRESSION);
            return;
        }

        DueLevel = null;
        SetAnimating(false);
        StartTravelOfLevelRewards();
        CopyNewXP();

        // The new level begins at nothing. It would show the old one as full until what the level brought has arrived.
        Refresh();
        if (!CheckShouldStartXPLevelChangeAnims(null))
            onComplete?.Invoke();
    }

    /// <summary>Their amounts rise beside the panel, once the last level that was reached has been shown. Below it lies a board's quest.</summary>
    private void StartTravelOfLevelRewards()
    {
        if (DisplayedSaveData?.Level < Session.UserSaveData.PlayerProgression.Level)
            return;
        SKUTravel.StartTravel(
            AccountingHelpers.PLAYER_LEVEL_PROGRESSION, Owner, MORVUISettings.Instance.m_floatTextOffset,
            initialOffset: MORVUISettings.Instance.m_floatTextOffset + new Vector2(AMOUNTS_ASIDE, 0));
    }

    private IEnumerator FillWhenAllIsThere()
    {
        yield return SKUTravel.WaitForArrival();
        StartXPFill(Complete);
    }

    private void OnArrived(string sku, SceneObject? target)
    {
        if (sku == AccountingHelpers.PLAYER_XP_SKU && target == m_travelTarget)
            AudioManager.PlaySound("coin", 0.6f);
    }

    private void Complete()
    {
        var complete = m_onComplete;
        m_onComplete = null;
        complete?.Invoke();
    }

    private void SetAnimating(bool value)
    {
        if (value == m_isAnimating)
            return;
        m_isAnimating = sm_animating.Value = value;
        if (m_isBlocking != (value && IsLevelDue))
            m_isBlocking = ResourcesPanel.BlockingUIOperation = !m_isBlocking;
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
        // While something is being shown, the copy that shows it stays.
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
