namespace MORV.Tests;

/// <summary>The foe on a bounty's notice is the one at the gate where the hunt ends.</summary>
public sealed class BountyNoticesShowTheirEnemy : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        foreach (var tile in content.All<BountyBoardSettings>("settings").Single().BlockadeBountyTileTIDs.Select(content.Find<TileTemplate>))
        {
            var wanted = content.Find<CombatantTemplate>(CombatantHelpers.GetBackLineCombatant(tile!.TID));
            if (wanted is null || wanted.Appearance?.VisualTID != (tile.BlockadeDisplay as AnimatedFaceOffDisplayType)?.m_opponentVisualTID)
                report.Error(tile, "m_function", $"the notice shows {wanted?.name ?? "nobody"}: put the wanted enemy first in the back line");
        }
    }
}
