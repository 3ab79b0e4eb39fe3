namespace MORV.Client;

/// <summary>Celebrates a new star beside the library's hero: the star, the stats that rose, the dice slot that opens.</summary>
public sealed class RankUpUI : Component
{
    [TemplateIDField] private readonly int m_statEntryTID;
    private readonly float m_beginStarsAt, m_delayForStatUpgrades, m_delayBetweenStats, m_delayForEntryUnlock;
    private readonly Label m_rankDescText = null!;
    private readonly ProgressionVisual m_starsProgressionVisual = null!;
    private readonly EntryListElement m_statEntriesAnchor = null!;
    private readonly SkillEntry m_skillEntry = null!;
    private readonly Button m_back = null!;

    private static CharacterLibraryUI? Library => UIManager.Instance.GetUI<CharacterLibraryUI>();

    /// <param name="before">The hero as it was before the purchase.</param>
    public static void OpenUI(CombatantInstance before, int skillIndex, int slotIndex)
    {
        var session = before.GameSession;
        var record = session.GetCombatantSaveData(before.InventoryID);
        if (CombatantInstance.CreateUICombatant(session, record, inventory: session.ItemSaveDatas) is { } after)
            UIManager.OpenTracked<RankUpUI>(MORVUISettings.Instance.m_rankUpUITID)
                ?.Initialize(before, after, skillIndex, slotIndex);
    }

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated() => DeviceBackHelper.RemoveBackEvent(this);

    private void Initialize(CombatantInstance before, CombatantInstance after, int skillIndex, int slotIndex)
    {
        Library?.ShowOnlyCharacter(true);
        m_back.IsInteractable = false;
        ShowRank(before);
        var skill = after.ActivatableSkills[skillIndex];
        m_skillEntry.Initialize(new(after, skill.SlotInfo, skill, skill.SaveData, onClicked: null));
        m_skillEntry.GetEquippedEntry(slotIndex)?.SetGrayedOut(true, alsoLockedAnchors: true);

        m_statEntriesAnchor.ClearEntries();
        foreach (var stat in StatEntry.ListedStats)
        {
            var row = new StatEntry.EntryInitData(
                stat, before.StatsContainer!.GetStatValue(stat.TID), after.StatsContainer!.GetStatValue(stat.TID));
            if (row.Gain > 0)
                m_statEntriesAnchor.AddEntry<StatEntry>(m_statEntryTID)?.Initialize(row);
        }
        StartRoutine(Celebrate(after, slotIndex));
    }

    private IEnumerator Celebrate(CombatantInstance hero, int slotIndex)
    {
        yield return Wait.Seconds(m_beginStarsAt);
        ShowRank(hero);
        m_starsProgressionVisual.Owner.Get<Animator>()!.SetTrigger("tCollect");
        Library?.CharacterRender.PlayRankUpAnimation();
        AudioManager.PlaySound("star");

        yield return Wait.Seconds(m_delayForStatUpgrades);
        yield return StatEntry.RevealGains(m_statEntriesAnchor.GetEntryList<StatEntry>(), m_delayBetweenStats);

        yield return Wait.Seconds(m_delayForEntryUnlock);
        m_skillEntry.GetEquippedEntry(slotIndex)?.SetGrayedOut(false, alsoLockedAnchors: true);
        AudioManager.PlaySound("equip");
        m_back.IsInteractable = true;
    }

    private void ShowRank(CombatantInstance hero)
    {
        m_starsProgressionVisual.Initialize(hero.ProgressState, hero.Template!.m_progressionMappingTID);
        m_rankDescText.RefreshRankDescText(hero.ProgressState!.HeroRank);
    }

    /// <summary>Too early it does nothing, and doesn't reach the library below either.</summary>
    private bool OnBackPressed()
    {
        m_back.Click();
        return true;
    }

    private void OnCloseClicked()
    {
        Library?.ShowOnlyCharacter(false);
        UIManager.CloseUI(this);
    }
}
