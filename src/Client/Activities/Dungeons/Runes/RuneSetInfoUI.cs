namespace MORV.Client;

/// <summary>Describes the runes that are active this week.</summary>
public class RuneSetInfoUI : Component
{
    [FromLayout] protected readonly Image m_runeSetIcon = null!;
    [FromLayout] protected readonly Label m_nameText = null!, m_descriptionText = null!;
    [FromLayout] protected readonly CountdownTimer m_runeSetResetTimeText = null!;
    [FromLayout] protected readonly EntryListElement m_entryAnchor = null!;
    [FromLayout] protected readonly int m_runeSetInfoEntryTID;

    protected DungeonRuneSet? m_activeRuneSet;

    public static RuneSetInfoUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<RuneSetInfoUI>(MORVUISettings.Instance.RuneSetInfoUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        var manager = RotatingDungeonRuneManager.Instance;
        m_activeRuneSet = manager.ActiveRuneSet;
        if (m_activeRuneSet is null)
        {
            OnCloseClicked();
            return;
        }
        m_runeSetIcon.ApplySprite(m_activeRuneSet.Appearance?.SpriteTID ?? tid.NULL);
        m_nameText.SetText(m_activeRuneSet.Appearance?.Name);
        m_descriptionText.SetText(m_activeRuneSet.Appearance?.Desc);
        m_entryAnchor.ClearEntries();
        CreateEntries();
        UpdateTimeText();
    }

    [FromLayout]
    public void OnCloseClicked() => UIManager.CloseUI(this);

    protected override void OnActivated() =>
        Listen(RotatingDungeonRuneManager.Instance, nameof(RotatingDungeonRuneManager.OnActiveRuneSetUpdated), OnActiveRuneSetUpdated);

    protected virtual void CreateEntries()
    {
        foreach (var rune in m_activeRuneSet?.RuneTIDs ?? [])
            m_entryAnchor.AddEntry<RuneSetInfoEntry>(m_runeSetInfoEntryTID)?.Initialize(rune);
    }

    protected virtual void UpdateTimeText() => RotatingDungeonRuneManager.Instance.ShowNextUpdate(m_runeSetResetTimeText);

    private void OnActiveRuneSetUpdated(DungeonRuneSet runeSet) => Initialize();
}
