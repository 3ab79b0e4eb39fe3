namespace MORV.Client;

/// <summary>The HUD on the boards of an event. It also notices if the event closes between two turns.</summary>
public abstract class EventBoardHUDUI : BoardHUDUI
{
    /// <summary>Whether there was an update while the player was choosing a team. The board checks again when they are back.</summary>
    private bool m_isEndMissed;

    protected static BoardGameInstance? BoardGame => (GameManager.Instance.CurrentGamePhase as BoardGamePhase)?.BoardGame;

    /// <summary>Whether the player's visit is still open.</summary>
    protected abstract bool IsVisitOpen { get; }

    /// <summary>Whether the player is already leaving: the final screen of the visit is open, or about to open.</summary>
    protected abstract bool IsLeaving { get; }

    /// <summary>Whether a waiting fight can still be fought after the visit has ended.</summary>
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
