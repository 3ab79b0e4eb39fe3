namespace MORV.Client;

/// <summary>The VIP level with its progress bar, which fills when the player gains VIP XP.</summary>
public sealed class VipBadge : PlayerProgressionPanel<VipProgressionCostTemplate>
{
    private const string UPGRADE_TRIGGER = "tUpgrade";

    /// <summary>Maps the fraction of the bar that has to be filled to the duration in seconds.</summary>
    [FromLayout] private readonly Curve m_xpFillSeconds = null!;

    private int m_currLevel;

    static VipBadge() => AppStatics.OnReset(() => OnVipLevelChanged = null);

    /// <summary>Raised with the level that a badge now shows.</summary>
    public static event Action<int>? OnVipLevelChanged;

    public bool IsMaxLevel => Progression is null || Progression.ProgressCount == m_currLevel + 1;

    public override int ProgressionCostTID => Session.GameSettings.VipProgressionCostTID;

    protected override bool ImmediateFillAnimsAllowed => !IsMaxLevel && base.ImmediateFillAnimsAllowed;

    public override VipProgressionCostTemplate? GetProgressionAsset() => Session.GameSettings.GetVipProgression(Session.Loader);

    public override void CheckXPLevelChange() => StartXPFill(m_currLevel);

    /// <summary>Doesn't save a new level as shown, because the player hasn't seen its screen yet.</summary>
    public override bool HandlePotentialLevelUps(int moveToXP, int startXP, int endXP, Action? onComplete)
    {
        if (DisplayedSaveData is not { } shown || m_currLevel != shown.Level)
            return true;
        PlayerDataManager.Instance.SetDisplayedVipProgress(shown.Level, moveToXP, null, new SilentNetworkErrorHandler());
        return false;
    }

    public override float ComputeFillTime(float fillPart, float currentFillAmount) =>
        m_xpFillSeconds.At((IsMaxLevel ? 1 : fillPart) - currentFillAmount);

    protected override void OnRefresh() => m_currLevel = GetProgressionSaveData()?.Level ?? 0;

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnUserDataUpdated), OnUserDataUpdated);
        base.OnActivated();
    }

    protected override void OnXPFillFull()
    {
        m_currLevel++;
        UIUtils.SetTrigger(Animator, UPGRADE_TRIGGER);
        OnVipLevelChanged?.Invoke(m_currLevel);
    }

    /// <summary>
    /// Called when the player has gained VIP XP, for example in the shop, or when the VIP screen above this badge has shown new levels.
    /// </summary>
    private void OnUserDataUpdated()
    {
        var player = Session.UserSaveData;
        if (DisplayedSaveData?.Level != player.DisplayedVipProgression.Level)
        {
            Initialize();
            OnVipLevelChanged?.Invoke(m_currLevel);
        }
        else if (player.VipProgression.XP > SaveData!.XP)
        {
            UpdateUserData();
            if (ImmediateFillAnimsAllowed)
                StartCheckXPLevelChangeCR();
        }
    }

    /// <summary>Starts filling the next level's bar. At the highest level, the bar stays full.</summary>
    [AnimatorEvent]
    public void AnimatorShowLevelUp()
    {
        SetLevelText(m_currLevel);
        UpdateMaxLevelDisplay();
        SetFillAmount(IsMaxLevel ? 1 : 0);
        if (!IsMaxLevel)
            StartCheckXPLevelChangeCR();
    }
}
