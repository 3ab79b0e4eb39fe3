namespace MORV.Client;

/// <summary>Alerts the player while the league is unlocked and they have never looked at its opponents.</summary>
public sealed class UnseenLeagueAlertHandler : AnyUnseenAlertHandler
{
    public override string AlertName => "UnseenLeague";

    protected override bool IsAnyUnseen => Session.HasUnlockedPvP && Session.PvPSaveData.m_opponentHistory.Count == 0;

    public override void Initialize()
    {
        HomeUI.OnHomeUIEnabled += UpdateState;
        Session.OnPvPUpdated += UpdateState;
        base.Initialize();
    }
}
