namespace MORV.Service;

internal sealed class CampLanding(BoardVisit visit, CampTileFunction camp) : TileLanding<CampTileFunction>(visit, camp)
{
    public override TurnState Land()
    {
        TowerParty.Heal(Visit.Changes, Function.m_healPercent);
        return new ShowCampTileHealthGainState { HealthPercentGain = Function.m_healPercent };
    }
}
