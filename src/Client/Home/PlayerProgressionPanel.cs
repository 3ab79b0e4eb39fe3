namespace MORV.Client;

/// <summary>
/// A progress bar for one of the player's own levels. The player's data holds the real level and the one shown last; while they differ, the
/// bar fills towards the real one, one level at a time.
/// </summary>
/// <typeparam name="TCost">The table of the levels.</typeparam>
public abstract class PlayerProgressionPanel<TCost> : Component where TCost : class, IProgressionCost
{
    private const string EXPERIENCE_GAIN_TRIGGER = "tExperienceGain";

    private static readonly (int Start, int End) INVALID_BOUNDARIES = (0, 0);

    /// <summary>The animator to use. If null, the one of this object.</summary>
    [FromLayout] private readonly Animator? m_animator;

    [FromLayout] private readonly Image? m_xpFillImage;

    /// <summary>A text with the madlibs CUR and MAX.</summary>
    [FromLayout] private readonly Label? m_xpBalanceText;

    /// <summary>A text with the madlib AMT.</summary>
    [FromLayout] private readonly Label? m_levelText;

    /// <summary>Replaces the level and <see cref="m_xpBalanceAnchor"/> at the highest level.</summary>
    [FromLayout] private readonly SceneObject? m_maxLevelTextAnchor;

    [FromLayout] private readonly SceneObject? m_xpBalanceAnchor;

    /// <summary>Whether the bar always shows the real level and never fills gradually.</summary>
    [FromLayout] private readonly bool m_disableFillAnims;

    private Routine? m_fillCR;

    protected enum FillAnimPolicy { NeverAnimate, Immediate, RequestOnly }

    public abstract int ProgressionCostTID { get; }

    protected virtual bool ImmediateFillAnimsAllowed => Policy == FillAnimPolicy.Immediate;

    /// <summary>A copy of the player's data, whose displayed level the bar advances. Null while the panel is inactive.</summary>
    protected UserSaveData? UserData { get; private set; }

    protected TCost? Progression { get; private set; }

    protected IProgressionSaveData? SaveData => UserData?.GetSaveDataForProgression(Session, ProgressionCostTID);

    protected IProgressionSaveData? DisplayedSaveData => UserData?.GetDisplayedSaveDataForProgression(Session, ProgressionCostTID);

    protected Animator? Animator => m_animator ?? Owner.Get<Animator>();

    /// <summary>Evaluated each time, because the panel may outlive the current phase.</summary>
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

    /// <summary>Returns the progress that the bar shows.</summary>
    public IProgressionSaveData? GetProgressionSaveData() => ShouldAnimateFill ? DisplayedSaveData : SaveData;

    /// <summary>Returns the XP at which a level and the next one begin. 0 if there is no such level.</summary>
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

    /// <summary>Checks for a change of level as soon as no loading screen covers the panel.</summary>
    public void StartCheckXPLevelChangeCR() => StartRoutine(CheckXPLevelChangeCR());

    /// <summary>Fills the bar within the level that it shows.</summary>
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

    /// <summary>
    /// Fills the bar up to the real XP. At the end of the level, it begins again from empty. It completes at once if the level needs no XP.
    /// </summary>
    public void StartXPFill(int startXP, int endXP, Action? onComplete)
    {
        var moveToXP = Math.Min(endXP, SaveData?.XP ?? 0);
        UIUtils.SetTrigger(Animator, EXPERIENCE_GAIN_TRIGGER);

        // Must come first, because a fill that takes no time completes during the call below.
        OnXPFillStarted();
        if (endXP <= startXP)
        {
            OnXPFillComplete(moveToXP, startXP, endXP, onComplete);
            return;
        }

        m_fillCR?.Cancel();
        var part = (float)(moveToXP - startXP) / (endXP - startXP);
        var fill = m_xpFillImage.FillOverTime(
            part, ComputeFillTime(part, m_xpFillImage?.Fill ?? 0), wrap: true, OnXPFillFull,
            () => OnXPFillComplete(moveToXP, startXP, endXP, onComplete), amount => XPFillUpdateHandler(amount, startXP, endXP));
        m_fillCR = fill is { IsDone: false } ? fill : null;
    }

    public void XPFillUpdateHandler(float fillAmount, int startXP, int endXP)
    {
        ShowXP(startXP + (int)MathF.Floor((endXP - startXP) * fillAmount), startXP, endXP);
        OnXPFillUpdate(fillAmount, startXP, endXP);
    }

    public void OnXPFillComplete(int moveToXP, int startXP, int endXP, Action? onComplete)
    {
        m_fillCR = null;
        ShowXP(moveToXP, startXP, endXP);
        if (!HandlePotentialLevelUps(moveToXP, startXP, endXP, onComplete))
            onComplete?.Invoke();
    }

    public abstract TCost? GetProgressionAsset();

    /// <summary>Starts filling the bar if the level or XP has changed.</summary>
    public abstract void CheckXPLevelChange();

    public virtual void OnXPFillStarted()
    {
    }

    /// <returns>True if the method calls <paramref name="onComplete"/> itself.</returns>
    public virtual bool HandlePotentialLevelUps(int moveToXP, int startXP, int endXP, Action? onComplete) => false;

    /// <returns>The duration in seconds.</returns>
    public virtual float ComputeFillTime(float fillPart, float currentFillAmount) => 0;

    /// <summary>Stops a running fill without calling anyone back.</summary>
    public void Shutdown()
    {
        m_fillCR?.Cancel();
        CancelRoutines();
        m_fillCR = null;
        UserData = null;
        Progression = null;
    }

    protected virtual void OnRefresh()
    {
    }

    protected virtual void OnXPFillUpdate(float fillAmount, int startXP, int endXP)
    {
    }

    protected virtual void OnXPFillFull()
    {
    }

    protected override void OnActivated()
    {
        Initialize();
        if (ImmediateFillAnimsAllowed)
            StartCheckXPLevelChangeCR();
    }

    protected override void OnDeactivated() => Shutdown();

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
