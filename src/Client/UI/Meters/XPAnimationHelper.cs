namespace MORV.Client;

/// <summary>Shows experience within its level, on a bar and in a text with the gaps CUR and MAX, and lets it grow.</summary>
public static class XPAnimationHelper
{
    private const int NO_LEVEL = -1;

    private static readonly Curve sm_defaultCurve = new((0, 0), (0.5f, 1));

    /// <summary>The experience at which a level begins; -1: there is no such level.</summary>
    public static int GetXPForProgress(IProgressionCost? costTable, int progress) =>
        costTable?.GetCostByIndex(progress)?.m_xpRequired ?? NO_LEVEL;

    /// <summary>All three amounts count from the very first level.</summary>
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

    /// <param name="refreshMaxProgress">Told whether this is the last level, which shows the span that led to it.</param>
    public static void UpdateXPText(
        IProgressionCost? costTable, int currXP, int currProgress, int nextProgress, Label? xpText, Image? xpFillImage,
        Action<bool>? refreshMaxProgress)
    {
        var (from, to) = (GetXPForProgress(costTable, currProgress), GetXPForProgress(costTable, nextProgress));
        var isLast = to < 1;
        refreshMaxProgress?.Invoke(isLast);
        if (isLast)
            (from, to) = (GetXPForProgress(costTable, currProgress - 1), from);
        UpdateXPText(currXP, from, to, xpText, xpFillImage, clampCurrVal: !isLast);
    }

    /// <returns>The experience that it shows, a part of the way from start to end.</returns>
    public static int UpdateXPText(
        IProgressionCost? costTable, int startXP, int endXP, float lerpTime, int currProgress, int nextProgress, Label? xpText,
        Image? xpFillImage, Action<bool>? refreshMaxProgress)
    {
        var xp = (int)double.Lerp(startXP, endXP, Math.Clamp(lerpTime, 0, 1));
        UpdateXPText(costTable, xp, currProgress, nextProgress, xpText, xpFillImage, refreshMaxProgress);
        return xp;
    }

    /// <summary>Starts <see cref="ShowXPGrowth"/> for so many seconds.</summary>
    public static Routine? DoXPAnimation(
        Component? crParent, ProgressionSaveData progressionState, int xpReward, float animationTime, Label? xpText, Label? progressText,
        Image? xpFillImage, Action<bool>? refreshMaxProgress, Action? completeCallback, Action<int>? progressChangedCallback,
        ProgressionType forProgression, IProgressionCost? costTable) =>
        DoXPAnimation(
            crParent, progressionState, xpReward, new Curve((0, 0), (animationTime, 1)), xpText, progressText, xpFillImage,
            refreshMaxProgress, completeCallback, progressChangedCallback, forProgression, costTable);

    /// <summary>Starts <see cref="ShowXPGrowth"/> on a component. Without one that is live, it is complete at once.</summary>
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

    /// <summary>Rolls the experience up, or down, by at most one level a frame.</summary>
    /// <param name="animationCurve">Its last key's time is the duration; it is read from 0 to 1 for the part of the way.</param>
    /// <param name="progressText">Gets the level, as the player counts it, for its gap AMT.</param>
    public static IEnumerator ShowXPGrowth(
        ProgressionSaveData progressionState, int xpReward, Curve animationCurve, Label? xpText, Label? progressText, Image? xpFillImage,
        Action<bool>? refreshMaxProgress, Action? completeCallback, Action<int>? progressChangedCallback, ProgressionType forProgression,
        IProgressionCost? costTable)
    {
        var (startXP, level) = (progressionState.m_xp, progressionState.GetProgress(forProgression));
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
            var (lower, upper) = (GetXPForProgress(costTable, level), GetXPForProgress(costTable, level + 1));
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
