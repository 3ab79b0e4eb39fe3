namespace MORV.Client;

// Shows the progress since the player's last visit: the bar fills, and each new level is unlocked.
public sealed partial class VipUI
{
    private int m_currLevelStartXP, m_currLevelEndXP, m_moveToXP;

    private IEnumerator InitializeDisplayCR(int focusLevel)
    {
        m_invisibleInputBlocker.IsActive = m_loadingOverlay.IsActive = true;
        ShowStanding();
        yield return Wait.EndOfFrame;
        var shown = Displayed.Level;
        var position = focusLevel >= 0 ? focusLevel - 1 : SeenXPIndex > shown ? shown : shown - 1;
        m_scrollRect.CenterToItem(m_levelEntries.ElementAtOrDefault(Math.Max(0, position))?.ObjectTransform);
        Refresh();
    }

    /// <summary>Also called each time the list has scrolled to another level.</summary>
    private void Refresh()
    {
        if (m_userData is null || m_levelEntries.Count == 0)
            return;
        ShowStanding();
        RefreshArrows();
        if (!TryUnlockLevelEntry(m_scrollRect.NearestIndex))
            StartRoutine(StartVipXPFillCR());
    }

    private void ShowStanding()
    {
        m_vipBadgeLevelText.SetMadlibArgs("AMT", SeenXPIndex);
        m_xpFillTextAnchor.IsActive = !IsMaxLevel;
        m_xpFillMaxLevelTextAnchor.IsActive = IsMaxLevel;
        RecalculateXPValues();
        ShowXP(Displayed.XP, m_xpFillImage);
    }

    private void RefreshArrows()
    {
        m_previousButton.Owner.IsActive = m_scrollRect.NearestIndex > 0;
        m_nextButton.Owner.IsActive = m_scrollRect.NearestIndex < m_levelEntries.Count - 1;
    }

    private void RecalculateXPValues()
    {
        var levels = m_vipProgressionCostTemplate!;
        m_currLevelStartXP = levels.GetCostForIndex(SeenXPIndex)?.m_xpRequired ?? 0;
        m_currLevelEndXP = levels.GetCostForNextIndex(SeenXPIndex)?.m_xpRequired ?? Granted.XP;
        m_moveToXP = Math.Min(m_currLevelEndXP, Granted.XP);
    }

    /// <param name="bar">Null if the bar is already being filled.</param>
    private void ShowXP(int xp, Image? bar = null) =>
        XPAnimationHelper.UpdateXPText(xp, m_currLevelStartXP, m_currLevelEndXP, m_xpFillText, bar, clampCurrVal: true);

    /// <returns>False if the level at this position needn't be unlocked.</returns>
    private bool TryUnlockLevelEntry(int position)
    {
        if (position < Displayed.Level || position >= SeenXPIndex || m_levelEntries.ElementAtOrDefault(position) is not { } entry)
            return false;
        StartRoutine(UnlockCR(entry));
        return true;
    }

    private IEnumerator UnlockCR(VipLevelEntry entry)
    {
        while (m_isLoading)
            yield return Wait.Frame;

        // A level whose box hasn't been loaded has nothing to unlock.
        if (entry.CanBeUnlocked)
            entry.Unlock(OnEntryUnlockComplete);
        else
            OnEntryUnlockComplete();
    }

    private void OnEntryUnlockComplete()
    {
        Displayed.SetLevel(Displayed.Level + 1);
        if (Displayed.Level < SeenXPIndex)
            GoToNextUnlock();
        else
            Refresh();
    }

    private void GoToNextUnlock()
    {
        if (m_scrollRect.NearestIndex == Displayed.Level)
            Refresh();
        else
            m_scrollRect.ScrollToItemIndex(Displayed.Level);
    }

    private IEnumerator StartVipXPFillCR()
    {
        while (m_isLoading)
            yield return Wait.Frame;
        if (Displayed.XP == Granted.XP)
        {
            OnXPFillComplete();
            yield break;
        }
        var span = m_currLevelEndXP - m_currLevelStartXP;
        var part = span > 0 ? (float)(m_moveToXP - m_currLevelStartXP) / span : 1;
        m_xpFillImage.FillOverTime(part, m_xpFillSeconds.At(part - m_xpFillImage.Fill), onComplete: OnXPFillComplete,
            onFillUpdate: fill => ShowXP(m_currLevelStartXP + (int)MathF.Floor(span * fill)));
    }

    private void OnXPFillComplete()
    {
        ShowXP(m_moveToXP);
        Displayed.SetXP(m_moveToXP);
        if (Displayed.Level < Granted.Level && Displayed.Level < SeenXPIndex)
        {
            GoToNextUnlock();
            return;
        }
        Displayed.SetLevel(Granted.Level);
        Displayed.SetXP(Granted.XP);
        PlayerDataManager.Instance.SetDisplayedVipProgress(Granted.Level, Granted.XP, null, new SilentNetworkErrorHandler());
        m_invisibleInputBlocker.IsActive = false;
    }
}
