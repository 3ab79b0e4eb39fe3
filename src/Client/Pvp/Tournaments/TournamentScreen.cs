namespace MORV.Client;

/// <summary>A screen about one host's tournament. It closes when a host comes or goes, because its content is outdated then.</summary>
public abstract class TournamentScreen : Component
{
    [FromLayout]
    public void CloseUI() => UIManager.CloseUI(this);

    /// <summary>
    /// Tells the player that the host has closed meanwhile. Once the game is notified of that, <see cref="PvPTournamentsUI"/> says so
    /// instead.
    /// </summary>
    public void CloseWithTimedOutMessage() => MessageBox.OK(Session.LocSettings.TournamentHasClosed, CloseUI)?.CloseWith(this);

    protected override void OnActivated() =>
        Listen(typeof(MORVActivityManager), nameof(MORVActivityManager.OnPvPTournamentsHostUpdated), CloseUI);
}
