namespace MORV.Client;

/// <summary>Finds the enemy who represents a fight on a screen.</summary>
public static class EnemyFinder
{
    public static CombatantTemplate? GetBountyTarget(this GameSession session, BountyBoardSaveData.BountySaveData bounty) =>
        session.Loader.LoadAsset<CombatantTemplate>(CombatantHelpers.GetBackLineCombatant(bounty.BountyTileTID));
}
