namespace MORV.Client;

/// <summary>Shows the XP within a level, as a bar. On the way to a new state the bar runs through all levels in between.</summary>
public class XPProgressionVisual : ProgressionVisual
{
    [FromLayout] private readonly Image? m_fillImage;

    /// <summary>The placeholders are CUR and MAX.</summary>
    [FromLayout] private readonly Label? m_text;

    /// <summary>Replaces <see cref="m_text"/> at the last level.</summary>
    [FromLayout] private readonly Label? m_maxText;

    [FromLayout] private readonly Curve m_fillCurve = new();

    private bool m_isAnimating;
    private ProgressionSaveData? m_animationTarget;

    /// <summary>The latest state that was set while the bar was still moving to another.</summary>
    private ProgressionSaveData? m_latestTarget;

    /// <summary>Whether the levels are known, so that the bar can run through them.</summary>
    protected virtual bool CanAnimate => MappingTID != tid.NULL;

    public override void Initialize(ProgressionSaveData? currState, int mappingTID, ProgressionSaveData? nextState = null)
    {
        StopAnimation();
        base.Initialize(currState, mappingTID, nextState);
    }

    /// <param name="targetState">The state to show. It is stored, so pass a copy if it may change.</param>
    public override void AnimateTo(ProgressionSaveData? targetState)
    {
        if (targetState is null || CurrentState is null || !CanAnimate)
            return;

        if (!IsLive)
        {
            base.AnimateTo(targetState);
        }
        else if (m_isAnimating)
        {
            m_latestTarget = targetState;
        }
        else
        {
            m_animationTarget = targetState;
            m_isAnimating = true;
            XPAnimationHelper.DoXPAnimation(
                this, CurrentState, targetState.m_xp - CurrentState.m_xp, m_fillCurve, m_text, progressText: null, m_fillImage,
                OnMaxReached, OnAnimationComplete, OnProgressChanged, ForProgression, GetProgressionCostTable());
        }
    }

    public override void Refresh()
    {
        if (CurrentState is null)
            return;

        var table = GetProgressionCostTable();
        var index = CurrentState.GetProgress(ForProgression);
        var from = table?.GetCostByIndex(index)?.m_xpRequired ?? 0;
        var to = table?.GetCostByIndex(index + 1)?.m_xpRequired ?? 0;
        OnMaxReached(to < 1);
        XPAnimationHelper.UpdateXPText(CurrentState.m_xp, from, to, m_text, m_fillImage, clampCurrVal: true);
    }

    public void OnMaxReached(bool maxReached)
    {
        if (m_maxText is null)
            return;
        m_text?.Owner.IsActive = !maxReached;
        m_maxText?.Owner.IsActive = maxReached;
    }

    /// <summary>Called when the bar has reached another level, counted from 0.</summary>
    protected virtual void OnProgressChanged(int progressValue)
    {
    }

    protected virtual void OnAnimationComplete()
    {
        var next = m_latestTarget;
        CurrentState = m_animationTarget;
        m_isAnimating = false;
        m_animationTarget = null;
        m_latestTarget = null;
        AnimateTo(next);
    }

    protected override void OnDeactivated()
    {
        var newest = m_latestTarget ?? m_animationTarget;
        StopAnimation();
        if (newest is not null)
            base.AnimateTo(newest);
    }

    private void StopAnimation()
    {
        CancelRoutines();
        m_isAnimating = false;
        m_animationTarget = null;
        m_latestTarget = null;
    }
}
