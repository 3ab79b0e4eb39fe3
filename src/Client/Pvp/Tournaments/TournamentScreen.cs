namespace MORV.Client;

/// <summary>A screen about one host's tournament. It closes when a host opens or closes, because its content is outdated then.</summary>
public abstract class TournamentScreen : Component
{
    /// <summary>The host that was open when the screen was opened, and until when. The same host returns each season.</summary>
    private TournamentHostPhaseInfo? m_openHost;

    private static TournamentHostPhaseInfo? OpenHost => Session.TournamentSaveData.GetHostInPhase(TournamentHostPhase.Available);

    protected override void OnActivated()
    {
        m_openHost = OpenHost;
        Listen(typeof(MORVActivityManager), nameof(MORVActivityManager.OnPvPTournamentsHostUpdated), OnHostsUpdated);
    }

    protected void CloseUI() => UIManager.CloseUI(this);

    /// <summary>
    /// Tells the player that the host has closed meanwhile. Once the game is notified of that, <see cref="PvPTournamentsUI"/> says so
    /// instead.
    /// </summary>
    protected void CloseWithTimedOutMessage() => MessageBox.OK(Session.LocSettings.m_tournamentHasClosed, CloseUI)?.CloseWith(this);

    /// <summary>Ignores updates that only announce the next host or remove the last one.</summary>
    private void OnHostsUpdated()
    {
        if (OpenHost != m_openHost)
            UIManager.CloseWithAllAbove(this);
    }
}
