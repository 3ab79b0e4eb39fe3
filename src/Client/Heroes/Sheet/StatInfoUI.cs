namespace MORV.Client;

/// <summary>Every stat of one hero, and what it is good for.</summary>
public sealed class StatInfoUI : Component
{
    [TemplateIDField] private readonly int m_statEntryTID;
    private readonly Label m_title = null!;
    private readonly EntryListElement m_statAnchor = null!;

    public static void OpenUI(CombatantInstance hero) =>
        UIManager.OpenTracked<StatInfoUI>(MORVUISettings.Instance.m_statInfoUITID)?.Initialize(hero);

    private void Initialize(CombatantInstance hero)
    {
        m_title.SetText("SHEET_STATS_OF", MadlibBlock.With("NAME", hero.Template!.GetAvatarDisplayName()));
        m_statAnchor.ClearEntries();
        foreach (var stat in StatEntry.ListedStats)
        {
            float value = hero.StatsContainer!.GetStatValue(stat.TID);
            m_statAnchor.AddEntry<StatEntry>(m_statEntryTID)?.Initialize(new(stat, value, value));
        }
    }

    private void OnCloseUI() => UIManager.CloseUI(this);
}
