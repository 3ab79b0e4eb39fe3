namespace MORV.Client;

/// <summary>A screen about one host's tournament. What it shows no longer holds when the hosts move on: then it closes.</summary>
public abstract class TournamentScreen : Component
{
    protected override void OnActivated() =>
        Listen(typeof(MORVActivityManager), nameof(MORVActivityManager.OnPvPTournamentsHostUpdated), () => UIManager.CloseWithAllAbove(this));

    protected void CloseUI() => UIManager.CloseUI(this);

    /// <summary>The host closed while the player was still at it. Once the game hears of that, the hall says so.</summary>
    protected void CloseWithTimedOutMessage() => MessageBox.OK(Session.LocSettings.m_tournamentHasClosed, CloseUI)?.CloseWith(this);
}
