namespace MORV.Client;

/// <summary>Celebrates a new star beside the library's hero, with the increased stats and the dice slot that opens.</summary>
public sealed class RankUpUI : Component
{
    private const string RANK_TRIGGER_NAME = "tUpgrade";

    // Seconds before each step.
    [FromLayout] private readonly float m_beginStarsAt, m_delayForStatUpgrades, m_delayBetweenStats, m_delayForEntryUnlock, m_delayForTapToContinue;

    [FromLayout, TemplateIDField] private readonly int m_statEntryTID;
    [FromLayout] private readonly EntryListElement m_statEntriesAnchor = null!;
    [FromLayout] private readonly Label m_nameText = null!, m_rankDescText = null!;
    [FromLayout] private readonly Animator m_rankDescAnimator = null!;
    [FromLayout] private readonly SceneObject m_tapToContinueAnchor = null!;

    /// <summary>The stars of each skill.</summary>
    [FromLayout] private readonly List<RankUpStarEntry> m_starSlotEntries = [];

    [FromLayout] private readonly SkillEntry m_skillEntry = null!;

    /// <summary>The effects over the dice slots in the skill's row, in order.</summary>
    [FromLayout] private readonly List<RankUpSlotEntry> m_skillSlotEntries = [];

    private CombatantInstance m_combatant = null!;
    private CharacterLibraryUI? m_characterLibraryUI;
    private int m_skillIndex, m_slotIndex;

    /// <summary>Whether the screen can be closed, which is possible as soon as the slot opens.</summary>
    private bool m_animationComplete;

    /// <param name="hero">The hero, who already has the new star.</param>
    public static RankUpUI? OpenUI(CombatantInstance? hero, int skillIndex, int slotIndex)
    {
        var screen = hero is null ? null : UIManager.OpenTracked<RankUpUI>(MORVUISettings.Instance.RankUpUITID);
        screen?.Initialize(hero!, skillIndex, slotIndex);
        return screen;
    }

    public void Initialize(CombatantInstance hero, int skillIndex, int slotIndex)
    {
        m_combatant = hero;
        m_skillIndex = skillIndex;
        m_slotIndex = slotIndex;
        m_animationComplete = false;
        m_characterLibraryUI = UIManager.Instance.GetUI<CharacterLibraryUI>();
        m_tapToContinueAnchor.IsActive = false;

        var beforeRankUp = new ProgressionSaveData(hero.ProgressState);
        beforeRankUp.m_heroRankFlags ^= beforeRankUp.m_heroRankFlags.GetBitmaskForSkillSlot(skillIndex, slotIndex);
        beforeRankUp.m_stars = Math.Max(beforeRankUp.HeroRank, 0);
        foreach (var (index, stars) in m_starSlotEntries.Index())
            stars.Initialize(beforeRankUp.NumSlotsUnlocked(index));
        m_rankDescText.RefreshRankDescText(beforeRankUp.HeroRank);
        m_nameText.SetText("SHEET_RANK_UP_NAME", MadlibBlock.With("CharacterName", hero.Template!.Appearance?.Name));

        ShowSkill(hero);
        CreateStatEntries(beforeRankUp);
        StartRoutine(Celebrate());
    }

    /// <summary>Called when the slot opens. Shows it as open in the skill's row.</summary>
    public void OnUnlockSlotTriggered()
    {
        m_skillEntry.GetEquippedEntry(m_slotIndex)?.SetGrayedOut(false, alsoLockedAnchors: true);
        AudioManager.PlaySound("equip");
    }

    [FromLayout]
    public void OnCloseClicked()
    {
        if (!m_animationComplete)
            return;
        m_characterLibraryUI?.ShowOnlyCharacter(false);
        UIManager.CloseUI(this);
    }

    protected override void OnActivated()
    {
        DeviceBackHelper.AddBackEvent(this, OnBackPressed);
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), OnCombatantCacheUpdated);
    }

    protected override void OnDeactivated() => DeviceBackHelper.RemoveBackEvent(this);

    /// <summary>The skill can be raised from its row, which then has to show the new level.</summary>
    private void OnCombatantCacheUpdated()
    {
        var record = Session.GetCombatantSaveData(m_combatant.InventoryID);
        if (CombatantInstance.CreateUICombatant(Session, record, inventory: Session.ItemSaveDatas) is { } hero)
            ShowSkill(hero);
    }

    private void ShowSkill(CombatantInstance hero)
    {
        var skill = hero.ActivatableSkills[m_skillIndex];
        m_skillEntry.Initialize(new(hero, skill.SlotInfo, skill, skill.SaveData, onClicked: null));
        if (!m_animationComplete)
            m_skillEntry.GetEquippedEntry(m_slotIndex)?.SetGrayedOut(true, alsoLockedAnchors: true);
    }

    private void CreateStatEntries(ProgressionSaveData beforeRankUp)
    {
        m_statEntriesAnchor.ClearEntries();
        foreach (var stat in StatEntry.ListedStats)
        {
            var before = m_combatant.StatsContainer!.GetStatValue(stat.TID, beforeRankUp);
            var after = m_combatant.StatsContainer.GetStatValue(stat.TID, m_combatant.ProgressState);
            m_statEntriesAnchor.AddEntry<StatEntry>(m_statEntryTID)?.Initialize(
                new StatEntry.EntryInitData(stat.TID, before, after > before ? after : 0, showUpgradeText: true));
        }
    }

    private IEnumerator Celebrate()
    {
        yield return Wait.Seconds(m_beginStarsAt);
        m_starSlotEntries.ElementAtOrDefault(m_skillIndex)?.TriggerAnimation();
        AudioManager.PlaySound("star");

        yield return Wait.Seconds(m_delayForStatUpgrades);
        m_rankDescText.RefreshRankDescText(m_combatant.ProgressState!.HeroRank);
        m_rankDescAnimator.SetTrigger(RANK_TRIGGER_NAME);
        m_characterLibraryUI?.CharacterRender.OrNone()?.PlayRankUpAnimation();
        var rising = m_statEntriesAnchor.GetEntryList<StatEntry>().FindAll(row => row.InitData is { Rises: true });
        foreach (var row in rising)
            row.SetAnimatedUpgradeValue(new(row.InitData!.StatTID, row.InitData.UpgradeValue, row.InitData.UpgradeValue, showUpgradeText: true));
        yield return StatEntry.RevealGains(rising, m_delayBetweenStats);

        yield return Wait.Seconds(m_delayForEntryUnlock);
        m_skillSlotEntries.ElementAtOrDefault(m_slotIndex)?.StartUnlockAnimation();
        m_animationComplete = true;

        yield return Wait.Seconds(m_delayForTapToContinue);
        m_tapToContinueAnchor.IsActive = true;
    }

    /// <summary>Does nothing if it is too early, but the key doesn't reach the library below either.</summary>
    private bool OnBackPressed()
    {
        OnCloseClicked();
        return true;
    }
}
