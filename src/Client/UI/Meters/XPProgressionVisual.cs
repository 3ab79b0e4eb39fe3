namespace MORV.Client;

/// <summary>The experience within a level, as a bar that runs through the levels on its way to a new state.</summary>
public class XPProgressionVisual : ProgressionVisual
{
    private readonly Image? m_fillImage;

    /// <summary>The first has the gaps CUR and MAX; the second stands in for it at the last level.</summary>
    private readonly Label? m_text, m_maxText;

    private readonly Curve m_fillCurve = new();

    private bool m_isAnimating;
    private ProgressionSaveData? m_animationTarget;

    /// <summary>The newest that came while it was on its way to another.</summary>
    private ProgressionSaveData? m_latestTarget;

    /// <summary>Whether it knows the levels that it would run through.</summary>
    protected virtual bool CanAnimate => MappingTID != tid.NULL;

    public override void Initialize(ProgressionSaveData? currState, int mappingTID, ProgressionSaveData? nextState = null)
    {
        StopAnimation();
        base.Initialize(currState, mappingTID, nextState);
    }

    /// <param name="targetState">It is kept: pass a copy of what will change.</param>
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
            (m_animationTarget, m_isAnimating) = (targetState, true);
            XPAnimationHelper.DoXPAnimation(
                this, CurrentState, targetState.m_xp - CurrentState.m_xp, m_fillCurve, m_text, progressText: null, m_fillImage,
                OnMaxReached, OnAnimationComplete, OnProgressChanged, ForProgression, GetProgressionCostTable());
        }
    }

    protected override void Refresh()
    {
        if (CurrentState is null)
            return;

        var (table, index) = (GetProgressionCostTable(), CurrentState.GetProgress(ForProgression));
        var from = table?.GetCostByIndex(index)?.m_xpRequired ?? 0;
        var to = table?.GetCostByIndex(index + 1)?.m_xpRequired ?? 0;
        OnMaxReached(to < 1);
        XPAnimationHelper.UpdateXPText(CurrentState.m_xp, from, to, m_text, m_fillImage, clampCurrVal: true);
    }

    /// <summary>The bar has come to another level, counted from 0.</summary>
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

    private void OnMaxReached(bool maxReached)
    {
        if (m_maxText is null)
            return;
        m_text?.Owner.IsActive = !maxReached;
        m_maxText?.Owner.IsActive = maxReached;
    }

    private void StopAnimation()
    {
        CancelRoutines();
        m_isAnimating = false;
        m_animationTarget = null;
        m_latestTarget = null;
    }
}
