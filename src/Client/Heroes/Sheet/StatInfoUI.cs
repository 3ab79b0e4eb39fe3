namespace MORV.Client;

/// <summary>Lists all stats of a hero, and what they are good for.</summary>
public sealed class StatInfoUI : Component
{
    [FromLayout, TemplateIDField] private readonly int m_statEntryTID;
    [FromLayout] private readonly Label m_title = null!;
    [FromLayout] private readonly EntryListElement m_statAnchor = null!;

    private CombatantInstance? m_combatant;

    /// <returns>Null if there is no hero, or the screen couldn't be opened.</returns>
    public static StatInfoUI? OpenUI(CombatantInstance? hero)
    {
        var screen = hero is null ? null : UIManager.OpenTracked<StatInfoUI>(MORVUISettings.Instance.StatInfoUITID);
        screen?.Initialize(hero!);
        return screen;
    }

    public void Initialize(CombatantInstance hero)
    {
        m_combatant = hero;
        m_title.SetText("SHEET_STATS_OF", MadlibBlock.With("NAME", hero.Template!.GetAvatarDisplayName()));
        RecreateStatEntries();
    }

    public void RecreateStatEntries()
    {
        m_statAnchor.ClearEntries();
        foreach (var stat in StatEntry.ListedStats)
            m_statAnchor.AddEntry<StatEntry>(m_statEntryTID)?.Initialize(new StatEntry.EntryInitData(stat.TID, m_combatant?.StatsContainer));
    }

    [FromLayout]
    public void OnCloseUI() => UIManager.CloseUI(this);
}
