namespace MORV.Service;

internal sealed class ResurrectLanding(BoardVisit visit, ResurrectTileFunction wake) : TileLanding<ResurrectTileFunction>(visit, wake)
{
    public override TurnState Land() =>
        new ResurrectCombatantState { m_rezCount = Visit.Session.Combatants.Any(TowerParty.IsFallen) ? 1 : 0 };
}
