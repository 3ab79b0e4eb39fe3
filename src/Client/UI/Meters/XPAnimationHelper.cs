namespace MORV.Client;

/// <summary>Shows and animates the XP within a level, on a bar and in a text with the placeholders CUR and MAX.</summary>
public static class XPAnimationHelper
{
    private const int NO_LEVEL = -1;

    private static readonly Curve sm_defaultCurve = new((0, 0), (0.5f, 1));

    /// <summary>Returns the XP at which a level begins, or -1 if there is no such level.</summary>
    public static int GetXPForProgress(IProgressionCost? costTable, int progress) =>
        costTable?.GetCostByIndex(progress)?.m_xpRequired ?? NO_LEVEL;

    /// <summary>Shows the XP within a level. All three amounts are totals since the first level.</summary>
    public static void UpdateXPText(
        int currXP, int currProgressXP, int nextProgressXP, Label? xpText, Image? xpFillImage, bool clampCurrVal)
    {
        var above = Math.Max(currXP - currProgressXP, 0);
        var span = Math.Max(nextProgressXP - currProgressXP, 0);
        var shown = clampCurrVal ? Math.Min(above, Math.Max(nextProgressXP, 0)) : above;
        xpFillImage?.Fill = span < 1 ? 1 : Math.Min(1, (float)above / span);
        if (xpText is not ILocalizedText text)
            return;

        text.MadLibs.AddWords("CUR", () => Session.LocSettings.GetTextForNumber(shown));
        text.MadLibs.AddWords("MAX", () => Session.LocSettings.GetTextForNumber(span));
        text.RefreshText();
    }

    /// <param name="refreshMaxProgress">Receives whether this is the last level. In that case the progress of the previous level is shown.</param>
    public static void UpdateXPText(
        IProgressionCost? costTable, int currXP, int currProgress, int nextProgress, Label? xpText, Image? xpFillImage,
        Action<bool>? refreshMaxProgress)
    {
        var from = GetXPForProgress(costTable, currProgress);
        var to = GetXPForProgress(costTable, nextProgress);
        var isLast = to < 1;
        refreshMaxProgress?.Invoke(isLast);
        if (isLast)
            (from, to) = (GetXPForProgress(costTable, currProgress - 1), from);
        UpdateXPText(currXP, from, to, xpText, xpFillImage, clampCurrVal: !isLast);
    }

    /// <returns>The XP that is shown, interpolated between start and end.</returns>
    public static int UpdateXPText(
        IProgressionCost? costTable, int startXP, int endXP, float lerpTime, int currProgress, int nextProgress, Label? xpText,
        Image? xpFillImage, Action<bool>? refreshMaxProgress)
    {
        var xp = (int)double.Lerp(startXP, endXP, Math.Clamp(lerpTime, 0, 1));
        UpdateXPText(costTable, xp, currProgress, nextProgress, xpText, xpFillImage, refreshMaxProgress);
        return xp;
    }

    /// <summary>Starts <see cref="ShowXPGrowth"/> with the given duration in seconds.</summary>
    [PublicAPI]
    public static Routine? DoXPAnimation(
        Component? crParent, ProgressionSaveData progressionState, int xpReward, float animationTime, Label? xpText, Label? progressText,
        Image? xpFillImage, Action<bool>? refreshMaxProgress, Action? completeCallback, Action<int>? progressChangedCallback,
        ProgressionType forProgression, IProgressionCost? costTable) =>
        DoXPAnimation(
            crParent, progressionState, xpReward, new Curve((0, 0), (animationTime, 1)), xpText, progressText, xpFillImage,
            refreshMaxProgress, completeCallback, progressChangedCallback, forProgression, costTable);

    /// <summary>Starts <see cref="ShowXPGrowth"/> on a component. If that isn't live, the animation is complete at once.</summary>
    public static Routine? DoXPAnimation(
        Component? crParent, ProgressionSaveData progressionState, int xpReward, Curve? animationCurve, Label? xpText, Label? progressText,
        Image? xpFillImage, Action<bool>? refreshMaxProgress, Action? completeCallback, Action<int>? progressChangedCallback,
        ProgressionType forProgression, IProgressionCost? costTable)
    {
        if (crParent is not { IsLive: true })
        {
            completeCallback?.Invoke();
            return null;
        }
        return crParent.StartRoutine(ShowXPGrowth(
            progressionState, xpReward, animationCurve is { KeyCount: >= 2 } ? animationCurve : sm_defaultCurve, xpText, progressText,
            xpFillImage, refreshMaxProgress, completeCallback, progressChangedCallback, forProgression, costTable));
    }

    /// <summary>Counts the XP up or down, by at most one level per frame.</summary>
    /// <param name="animationCurve">The animated fraction over normalised time. The time of its last key is the duration.</param>
    /// <param name="progressText">Shows the level, counted from 1, in its placeholder AMT.</param>
    public static IEnumerator ShowXPGrowth(
        ProgressionSaveData progressionState, int xpReward, Curve animationCurve, Label? xpText, Label? progressText, Image? xpFillImage,
        Action<bool>? refreshMaxProgress, Action? completeCallback, Action<int>? progressChangedCallback, ProgressionType forProgression,
        IProgressionCost? costTable)
    {
        var startXP = progressionState.m_xp;
        var level = progressionState.GetProgress(forProgression);
        var animateTime = new TimerAbsolute(animationCurve.LastTime);
        animateTime.Reset();
        while (!animateTime.ShouldFire)
        {
            Step(animationCurve.At(animateTime.NormalizedTime));
            yield return Wait.Frame;
        }
        Step(1);
        completeCallback?.Invoke();

        void Step(float part)
        {
            var xp = Show(part);
            var lower = GetXPForProgress(costTable, level);
            var upper = GetXPForProgress(costTable, level + 1);
            var change = upper != NO_LEVEL && xp >= upper ? 1 : lower > 0 && xp < lower ? -1 : 0;
            if (change != 0)
            {
                level += change;
                Show(part);
                progressChangedCallback?.Invoke(level);
            }
            progressText.SetMadlibArgs("AMT", level + 1);
        }

        int Show(float part) =>
            UpdateXPText(costTable, startXP, startXP + xpReward, part, level, level + 1, xpText, xpFillImage, refreshMaxProgress);
    }
}
