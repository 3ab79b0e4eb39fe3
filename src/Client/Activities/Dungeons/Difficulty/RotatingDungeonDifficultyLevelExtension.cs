namespace MORV.Client;

/// <summary>Adds the level's number, its first reward, and this week's runes. Those that aren't active at this level are grey.</summary>
public sealed class RotatingDungeonDifficultyLevelExtension : DungeonDifficultyLevelExtension
{
    public const string INV_ITEM_UI_MARKER = nameof(RotatingDungeonDifficultyLevelExtension);

    [FromLayout] private readonly Label m_difficultyText = null!;
    [FromLayout] private readonly EntryListElement m_runeAnchor = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_lootAnchor = null!;
    [FromLayout] private readonly int m_runeEntryTID;

    private DungeonTemplate? m_dungeonTemplate;

    public override DungeonRuneSet? RuneSet => RotatingDungeonRuneManager.Instance.ActiveRuneSet;

    public override void OnInit(DungeonTemplate dungeonTemplate, DungeonDifficultyLevelTemplate? difficultyTemplate)
    {
        m_dungeonTemplate = dungeonTemplate;
        if (difficultyTemplate is null)
            return;
        m_difficultyText.SetMadlibArgs("AMT", DifficultyLevelEntry.DifficultyDisplay);
        RecreateEntries(difficultyTemplate);
    }

    public void RecreateEntries(DungeonDifficultyLevelTemplate difficultyTemplate)
    {
        DestroyEntries();
        CreateEntries(difficultyTemplate);
    }

    public void DestroyEntries()
    {
        m_runeAnchor.ClearEntries();
        m_lootAnchor.Clear();
    }

    public void CreateEntries(DungeonDifficultyLevelTemplate difficultyTemplate)
    {
        if (m_dungeonTemplate?.Type is RotatingDungeonData kind)
        {
            foreach (var rune in RuneSet?.RuneTIDs ?? [])
            {
                m_runeAnchor.AddEntry<RuneEntry>(m_runeEntryTID)?.Initialize(
                    rune, isInactive: !kind.IsRuneActiveForDifficulty(RuneSet, rune, DifficultyLevelEntry.DifficultyIndex),
                    displayDifficulty: false);
            }
        }

        if (GetRewards(difficultyTemplate).FirstOrDefault() is not MORVDisplayInfo first)
            return;
        if (!first.IsVariableAmount && first.MinAmount < 2)
            first.BalanceDisplay = BalanceDisplayType.Off;
        m_lootAnchor.Initialize([first], INV_ITEM_UI_MARKER);
    }
}
