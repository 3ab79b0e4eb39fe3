namespace MORV.Client;

/// <summary>A screen about one host's tournament. What it shows no longer holds when a host opens or closes: then it closes.</summary>
public abstract class TournamentScreen : Component
{
    private int m_openHost;

    /// <summary>0: none.</summary>
    private static int OpenHost => Session.TournamentSaveData.GetHostInPhase(TournamentHostPhase.Available)?.HostTID ?? tid.NULL;

    protected override void OnActivated()
    {
        m_openHost = OpenHost;
        Listen(typeof(MORVActivityManager), nameof(MORVActivityManager.OnPvPTournamentsHostUpdated), OnHostsUpdated);
    }

    protected void CloseUI() => UIManager.CloseUI(this);

    /// <summary>The host closed while the player was still at it. Once the game hears of that, the hall says so.</summary>
    protected void CloseWithTimedOutMessage() => MessageBox.OK(Session.LocSettings.m_tournamentHasClosed, CloseUI)?.CloseWith(this);

    /// <summary>In between the next host is announced, and the last one goes. That changes nothing here.</summary>
    private void OnHostsUpdated()
    {
        if (OpenHost != m_openHost)
            UIManager.CloseWithAllAbove(this);
    }
}
