namespace MORV.Tests;

/// <summary>The strength of the enemies on bounty boards is set for each player level.</summary>
public sealed class BountiesSuitEveryLevel : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var levels = content.All<PlayerProgressionCostTemplate>().Single().ProgressCount;
        var bounties = content.All<BountyBoardSettings>("settings").Single();
        if (content.Find<BaseEnemyDifficultyList>(bounties.EnemyDifficultyListTID)?.GetProgression(levels - 1) is null)
            report.Error(bounties, "m_enemyDifficultyListTID", $"the list needs an entry for each of the {levels} player levels");
    }
}
