namespace MORV.Client;

/// <summary>
/// A bar of one of the player's own levels. The player has the real level and the one that was last shown; while they differ, the
/// bar fills from the shown one towards the real one, a level at a time.
/// </summary>
/// <typeparam name="TCost">The table of its levels.</typeparam>
public abstract class PlayerProgressionPanel<TCost> : Component where TCost : class, IProgressionCost
{
    private const string EXPERIENCE_GAIN_TRIGGER = "tExperienceGain";

    private static readonly (int Start, int End) INVALID_BOUNDARIES = (0, 0);

    /// <summary>Null: that of its own object.</summary>
    private readonly Animator? m_animator;

    private readonly Image? m_xpFillImage;

    /// <summary>With the gaps CUR and MAX; with the gap AMT.</summary>
    private readonly Label? m_xpBalanceText, m_levelText;

    /// <summary>At the highest level the first stands in for the other and the level.</summary>
    private readonly SceneObject? m_maxLevelTextAnchor, m_xpBalanceAnchor;

    /// <summary>It shows the real level, and never fills.</summary>
    private readonly bool m_disableFillAnims;

    private Routine? m_fillCR;

    protected enum FillAnimPolicy { NeverAnimate, Immediate, RequestOnly }

    protected abstract int ProgressionCostTID { get; }

    protected virtual bool ImmediateFillAnimsAllowed => Policy == FillAnimPolicy.Immediate;

    /// <summary>A copy, which the bar follows and moves on. Null while it is switched off.</summary>
    protected UserSaveData? UserData { get; private set; }

    protected TCost? Progression { get; private set; }

    protected IProgressionSaveData? SaveData => UserData?.GetSaveDataForProgression(Session, ProgressionCostTID);

    protected IProgressionSaveData? DisplayedSaveData => UserData?.GetDisplayedSaveDataForProgression(Session, ProgressionCostTID);

    protected Animator? Animator => m_animator ?? Owner.Get<Animator>();

    /// <summary>Asked each time: the bar may live on into the next phase.</summary>
    private FillAnimPolicy Policy => m_disableFillAnims ? FillAnimPolicy.NeverAnimate
        : GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is { AnimateProgressionByRequestOnly: true } ? FillAnimPolicy.RequestOnly
        : FillAnimPolicy.Immediate;

    private bool ShouldAnimateFill => Policy != FillAnimPolicy.NeverAnimate;

    public void Initialize()
    {
        Progression = GetProgressionAsset();
        UpdateUserData();
        Refresh();
    }

    public void UpdateUserData() => UserData = Session.UserSaveData.DeepCopy();

    public void Refresh()
    {
        var progress = GetProgressionSaveData();
        var (start, end) = GetXPBoundaries(progress);
        SetLevelText(progress?.LevelDisplay ?? 0);
        XPAnimationHelper.UpdateXPText(progress?.XP ?? 0, start, end, m_xpBalanceText, m_xpFillImage, clampCurrVal: true);
        UpdateMaxLevelDisplay();
        OnRefresh();
    }

    /// <summary>What it shows.</summary>
    public IProgressionSaveData? GetProgressionSaveData() => ShouldAnimateFill ? DisplayedSaveData : SaveData;

    /// <summary>The experience at which a level begins, and the next; 0 where there is none.</summary>
    public (int Start, int End) GetXPBoundaries(IProgressionSaveData? progress) =>
        progress is null ? INVALID_BOUNDARIES : GetXPBoundaries(progress.Level);

    /// <inheritdoc cref="GetXPBoundaries(IProgressionSaveData?)"/>
    public (int Start, int End) GetXPBoundaries(int level) => Progression is not { } levels
        ? INVALID_BOUNDARIES
        : (levels.GetCostByIndex(level)?.m_xpRequired ?? 0, levels.GetCostByIndex(level + 1)?.m_xpRequired ?? 0);

    public void SetLevelText(int level) => m_levelText.SetMadlibArgs("AMT", level);

    public void SetFillAmount(float amount) => m_xpFillImage?.Fill = amount;

    public void UpdateMaxLevelDisplay()
    {
        var isHighest = DisplayedSaveData is { } shown && Progression is { } levels && shown.LevelDisplay >= levels.ProgressCount;
        m_maxLevelTextAnchor?.IsActive = isHighest;
        m_xpBalanceAnchor?.IsActive = !isHighest;
        m_levelText?.Owner.IsActive = !isHighest;
    }

    /// <summary>Looks for a change as soon as no loading screen covers it.</summary>
    public void StartCheckXPLevelChangeCR() => StartRoutine(CheckXPLevelChangeCR());

    /// <summary>Fills the band of the level that it shows.</summary>
    public void StartXPFill(Action? onComplete)
    {
        var (start, end) = GetXPBoundaries(GetProgressionSaveData());
        StartXPFill(start, end, onComplete);
    }

    public void StartXPFill(int level)
    {
        var (start, end) = GetXPBoundaries(level);
        StartXPFill(start, end, null);
    }

    /// <summary>Up to the real experience, or to the end of the band. One without a width is over at once.</summary>
    public void StartXPFill(int startXP, int endXP, Action? onComplete)
    {
        var moveToXP = Math.Min(endXP, SaveData?.XP ?? 0);
        UIUtils.SetTrigger(Animator, EXPERIENCE_GAIN_TRIGGER);

        // Told first: a fill that takes no time is complete within the call below.
        OnXPFillStarted();
        if (endXP <= startXP)
        {
            OnXPFillComplete(moveToXP, startXP, endXP, onComplete);
            return;
        }

        m_fillCR?.Cancel();
        var part = (float)(moveToXP - startXP) / (endXP - startXP);
        var fill = m_xpFillImage.FillOverTime(
            part, ComputeFillTime(part, m_xpFillImage?.Fill ?? 0), onFull: OnXPFillFull,
            onComplete: () => OnXPFillComplete(moveToXP, startXP, endXP, onComplete), onFillUpdate: amount => XPFillUpdateHandler(amount, startXP, endXP));
        m_fillCR = fill is { IsDone: false } ? fill : null;
    }

    protected abstract TCost? GetProgressionAsset();

    protected virtual void OnRefresh()
    {
    }

    /// <summary>Decides whether a fill is due, and starts it.</summary>
    protected abstract void CheckXPLevelChange();

    protected virtual void OnXPFillStarted()
    {
    }

    protected virtual void OnXPFillUpdate(float fillAmount, int startXP, int endXP)
    {
    }

    protected virtual void OnXPFillFull()
    {
    }

    /// <returns>True: it calls <paramref name="onComplete"/> itself.</returns>
    protected virtual bool HandlePotentialLevelUps(int moveToXP, int startXP, int endXP, Action? onComplete) => false;

    /// <returns>Seconds.</returns>
    protected virtual float ComputeFillTime(float fillPart, float currentFillAmount) => 0;

    protected override void OnActivated()
    {
        Initialize();
        if (ImmediateFillAnimsAllowed)
            StartCheckXPLevelChangeCR();
    }

    protected override void OnDeactivated() => Shutdown();

    /// <summary>A fill that is cut off tells nobody.</summary>
    protected void Shutdown()
    {
        m_fillCR?.Cancel();
        CancelRoutines();
        m_fillCR = null;
        UserData = null;
        Progression = null;
    }

    private void XPFillUpdateHandler(float fillAmount, int startXP, int endXP)
    {
        ShowXP(startXP + (int)MathF.Floor((endXP - startXP) * fillAmount), startXP, endXP);
        OnXPFillUpdate(fillAmount, startXP, endXP);
    }

    private void OnXPFillComplete(int moveToXP, int startXP, int endXP, Action? onComplete)
    {
        m_fillCR = null;
        ShowXP(moveToXP, startXP, endXP);
        if (!HandlePotentialLevelUps(moveToXP, startXP, endXP, onComplete))
            onComplete?.Invoke();
    }

    private void ShowXP(int xp, int startXP, int endXP) =>
        XPAnimationHelper.UpdateXPText(xp, startXP, endXP, m_xpBalanceText, xpFillImage: null, clampCurrVal: true);

    private IEnumerator CheckXPLevelChangeCR()
    {
        yield return Wait.Frame;
        while (!LoadingScreen.IsHidden)
            yield return Wait.Frame;
        CheckXPLevelChange();
    }
}
