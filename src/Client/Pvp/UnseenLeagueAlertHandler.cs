namespace MORV.Client;

/// <summary>The league is open, and the player has never looked at its opponents.</summary>
public sealed class UnseenLeagueAlertHandler : BasicAlertHandler
{
    public override string AlertName => "UnseenLeague";

    public override void Initialize()
    {
        HomeUI.OnHomeUIEnabled += UpdateState;
        Session.OnPvPUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    private void UpdateState() => SetAlertActive(
        null, Session.HasUnlockedPvP && Session.PvPSaveData.m_opponentHistory.Count == 0);
}
