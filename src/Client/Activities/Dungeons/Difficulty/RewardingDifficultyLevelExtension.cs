namespace MORV.Client;

/// <summary>Adds the level's number and all its rewards.</summary>
public abstract class RewardingDifficultyLevelExtension(string uiMarker) : DungeonDifficultyLevelExtension
{
    [FromLayout] private readonly DisplayInfoListVisual m_lootAnchor = null!;
    [FromLayout] private readonly Label m_difficultyText = null!;

    public override void OnInit(DungeonTemplate dungeonTemplate, DungeonDifficultyLevelTemplate? difficultyTemplate)
    {
        if (difficultyTemplate is null)
            return;
        m_difficultyText.SetMadlibArgs("AMT", DifficultyLevelEntry.DifficultyDisplay);
        RecreateLootEntries(difficultyTemplate);
    }

    public void RecreateLootEntries(DungeonDifficultyLevelTemplate difficultyTemplate) =>
        m_lootAnchor.Initialize(GetRewards(difficultyTemplate).TakeWhile(reward => reward is MORVDisplayInfo), uiMarker);
}

public sealed class HeroArenaDifficultyLevelExtension() : RewardingDifficultyLevelExtension(INV_ITEM_UI_MARKER)
{
    public const string INV_ITEM_UI_MARKER = nameof(HeroArenaDifficultyLevelExtension);
}

public sealed class BossBattleDifficultyLevelExtension() : RewardingDifficultyLevelExtension(INV_ITEM_UI_MARKER)
{
    public const string INV_ITEM_UI_MARKER = nameof(BossBattleDifficultyLevelExtension);
}
