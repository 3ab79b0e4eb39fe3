namespace MORV.Tests;

/// <summary>The foe on a bounty's notice is the one who stands at the gate that ends the hunt.</summary>
public sealed class WantedOnesWaitAtTheGate : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var tile in content.All<BountyBoardSettings>("settings").Single().BlockadeBountyTileTIDs.Select(content.Find<TileTemplate>))
        {
            var wanted = content.Find<CombatantTemplate>(CombatantHelpers.GetBackLineCombatant(tile!.TID));
            if (wanted is null || wanted.Appearance?.m_visualTID != (tile.BlockadeDisplay as AnimatedFaceOffDisplayType)?.m_opponentVisualTID)
                report.Error(tile, nameof(tile.m_function), $"the notice shows {wanted?.name ?? "nobody"}: put who is wanted first into the back line");
        }
    }
}
