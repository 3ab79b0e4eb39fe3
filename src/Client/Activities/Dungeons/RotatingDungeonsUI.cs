namespace MORV.Client;

/// <summary>Today's rotating dungeons, with this week's runes.</summary>
public sealed class RotatingDungeonsUI : DungeonUI
{
    [FromLayout] private readonly Image m_runeSetIcon = null!;
    [FromLayout] private readonly TooltipArea m_runeSetTooltip = null!;
    [FromLayout] private readonly Label m_runeSetNameText = null!;
    [FromLayout] private readonly CountdownTimer m_runeSetResetTimeText = null!;
    [FromLayout] private readonly EntryListElement m_runeAnchor = null!;
    [FromLayout] private readonly int m_runeEntryTID;
    [FromLayout] private readonly ScrollView m_scrollRect = null!;

    private DungeonRuneSet? m_currentRuneSet;

    public override string DungeonName => "Rotating Dungeon";

    public override Type DungeonType => typeof(RotatingDungeonData);

    protected override bool ListsClosedDungeons =>
        !Session.Switches.CSREnforceDungeonSchedule || Session.DungeonSaveData.CSRAreAllDungeonsEnabled;

    [PublicAPI]
    public static RotatingDungeonsUI? OpenUI() => OpenUI<RotatingDungeonsUI>(MORVUISettings.Instance.RotatingDungeonsUITID);

    protected override void OnActivated()
    {
        base.OnActivated();
        RotatingDungeonRuneManager.Instance.RegisterRuneUpdateHandler(OnActiveRuneSetUpdated);

        // The few dungeons of one day are centred. The list of all dungeons starts at the left.
        if (m_scrollRect.Content is { } row)
        {
            var x = ListsClosedDungeons ? 0 : 0.5f;
            row.AnchorMin = new(x, 0);
            row.AnchorMax = new(x, 1);
            row.Pivot = new(x, 1);
            row.AnchoredPosition = Vector2.Zero;
        }
    }

    protected override void OnDeactivated()
    {
        RotatingDungeonRuneManager.Instance.UnregisterRuneUpdateHandler(OnActiveRuneSetUpdated);
        base.OnDeactivated();
    }

    private void OnActiveRuneSetUpdated(DungeonRuneSet newRuneSet)
    {
        m_currentRuneSet = newRuneSet;
        RotatingDungeonRuneManager.Instance.ShowNextUpdate(m_runeSetResetTimeText);
        m_runeAnchor.ClearEntries();
        foreach (var rune in newRuneSet.RuneTIDs)
            m_runeAnchor.AddEntry<RuneEntry>(m_runeEntryTID)?.Initialize(rune, isInactive: false, displayDifficulty: true);
        if (newRuneSet.Appearance is not { } appearance)
            return;
        m_runeSetIcon.ApplySprite(appearance.SpriteTID);
        m_runeSetNameText.SetText(appearance.Name);
        m_runeSetTooltip.Describe(null, appearance.Desc);
    }

    [FromLayout]
    private void OnRuneSetInfoButtonClicked() => RuneSetInfoUI.OpenUI();

    [FromLayout]
    private void OnRecommendedRuneHeroClicked()
    {
        if (m_currentRuneSet is not null)
            CharacterLibraryRecommendedUI.OpenUI(m_currentRuneSet.RecommendedHeroesSetTID);
    }
}
