namespace MORV.Client;

/// <summary>The HUD on the boards of an event, which may shut between two throws: then no turn ends that could tell of it.</summary>
public abstract class EventBoardHUDUI : BoardHUDUI
{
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
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), OnActivitiesUpdated);
    }

    private void OnActivitiesUpdated()
    {
        RefreshVisit();
        if (!IsVisitOpen && !IsLeaving && CanRoll && !(HasPendingUI && CanStillFight))
            BoardGame?.NotifyEndTurn();
    }
}
