namespace MORV.Client;

/// <summary>The HUD on the boards of an event, which may shut between two throws: then no turn ends that could tell of it.</summary>
public abstract class EventBoardHUDUI : BoardHUDUI
{
    /// <summary>The news came while the player was choosing a team: the board looks again when they are back.</summary>
    private bool m_isEndMissed;

    protected static BoardGameInstance? BoardGame => (GameManager.Instance.CurrentGamePhase as BoardGamePhase)?.BoardGame;

    /// <summary>Whether the player's visit still runs.</summary>
    protected abstract bool IsVisitOpen { get; }

    /// <summary>The player is leaving: the last screen of the visit is there, or on its way.</summary>
    protected abstract bool IsLeaving { get; }

    /// <summary>Whether a fight that waits can be fought even when the visit is over.</summary>
    protected virtual bool CanStillFight => false;

    protected abstract void RefreshVisit();

    protected override void OnActivated()
    {
        base.OnActivated();
        m_isEndMissed = false;
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), OnActivitiesUpdated);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!m_isEndMissed || !CanRoll)
            return;
        m_isEndMissed = false;
        LeaveIfOver();
    }

    private void OnActivitiesUpdated()
    {
        RefreshVisit();
        m_isEndMissed = IsChoosingTeam && !CanStillFight;
        LeaveIfOver();
    }

    private void LeaveIfOver()
    {
        if (!IsVisitOpen && !IsLeaving && CanRoll && !(HasPendingUI && CanStillFight))
            BoardGame?.NotifyEndTurn();
    }
}
