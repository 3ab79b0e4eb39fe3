namespace MORV.Client;

/// <summary>The tab with the hero's skills and their dice, followed by the passive talents.</summary>
public sealed class CharacterSheetSkillsTab : CharacterSheetTab
{
    [FromLayout, TemplateIDField] private readonly int m_skillEntryTID, m_talentEntryTID;

    /// <summary>For heroes whom the player doesn't own. The first one is also used for an owned hero's skills that are still locked.</summary>
    [FromLayout, TemplateIDField] private readonly int m_lockedSkillEntryTID, m_lockedTalentEntryTID;

    [FromLayout] private readonly EntryListElement m_entryList = null!;
    [FromLayout] private readonly SceneObject m_unequipAllButtonAnchor = null!;

    private HeroSlot? m_selectedSlot;

    /// <summary>Whether the passives are being bought. They look locked until they are revealed.</summary>
    private bool m_passiveUnlockInProgress;

    static CharacterSheetSkillsTab() => AppStatics.OnReset(() =>
    {
        OnSkillsShownForCharacter = null;
        OnSkillsTabDisabled = null;
    });

    /// <summary>Raised at every refresh, before the rows are filled.</summary>
    public static event Action<CombatantSaveData?>? OnSkillsShownForCharacter;

    [PublicAPI] public static event Action? OnSkillsTabDisabled;

    public override HeroSlot? SelectedSlot => m_selectedSlot;

    /// <summary>The selected slot with its die; null if none is selected.</summary>
    public InventoryItemEntry.EntryInitData? CurrentDieEntry => m_selectedSlot?.ToEntry();

    /// <summary>The skill whose slot is selected; null if none is selected.</summary>
    [PublicAPI]
    public SkillEntry.EntryInitData? CurrentSkillEntry =>
        m_entryList.GetEntryList<SkillEntry>().Find(row => row.SkillTID == m_selectedSlot?.SkillTID)?.InitData;

    public override void Refresh()
    {
        if (!IsLive)
            return;

        var hero = Hero.SaveData!;
        OnSkillsShownForCharacter?.Invoke(hero);
        m_entryList.ClearEntries();
        foreach (var skill in Hero.ActivatableSkills)
        {
            if (m_entryList.AddEntry<SkillEntry>(GetRowTID(skill)) is not { } row)
                continue;
            row.Initialize(new(Hero, skill.SlotInfo, skill, skill.SaveData, OnDieClicked));
            HighlightDie(row);
        }
        foreach (var passive in Hero.Skills!.PassiveTalents.Where(passive => passive.m_showInUI))
            AddPassive(passive);
        m_unequipAllButtonAnchor.IsActive = hero.m_unlocked && !Session.IsTowerMode;
    }

    public override void Select(HeroSlot? slot)
    {
        m_selectedSlot = slot;
        m_entryList.GetEntryList<SkillEntry>().ForEach(HighlightDie);
    }

    public void ResetCurrentDieSelect() => Select(null);

    public void RemoveSkillHighlights() => m_entryList.GetEntryList<SkillEntry>().ForEach(row => row.SetHighlighted(false));

    /// <summary>Buys a star, which is a dice slot. The first slot of a skill is the skill itself.</summary>
    public void TryRankUp(int skillIndex, int slotIndex) => HeroPurchases.TryRankUp(Hero, skillIndex, slotIndex, Notifier);

    public void OnDieClicked(SkillEntry.EntryInitData skill, InventoryItemEntry.EntryInitData die)
    {
        if (skill.Combatant is not { SaveData: { m_unlocked: true } hero })
        {
            // A hero whom the player doesn't own has no dice yet, so show the one that comes with the slot.
            InventoryItemInspectorUI.OpenUI(((DiceSlotInfo)die.SlotInfo!).m_equipOnUnlockItemTID, saveData: null);
            return;
        }
        if (!hero.Progress.IsSkillSlotUnlocked(die.ParentIndex, die.SlotIndex))
        {
            TryRankUp(die.ParentIndex, die.SlotIndex);
            return;
        }

        // The slot itself says at which level it opens.
        if (die.SlotInfo!.IsLocked(hero))
            return;

        var slot = new HeroSlot(hero.InventoryID, die.SkillTID, die.SlotIndex, die.SlotInfo!);
        var isSameSlot = slot == m_selectedSlot;
        if (!isSameSlot)
            MarkSlotSeen(slot);
        Select(slot);
        Library.DieSlotEntryClicked(isSameSlot);
    }

    public void TryPassivePurchase(TalentEntry.EntryInitData passive) => HeroPurchases.TryPassivePurchase(
        passive.Combatant!, Notifier, onSent: () => m_passiveUnlockInProgress = true, OnPassivesUnlocked, onFailed: () => m_passiveUnlockInProgress = false);

    [FromLayout]
    public void OnUnequipAllClicked()
    {
        if (Hero.SaveData is { m_unlocked: true } hero)
            ItemRequests.UnequipAllDice(hero);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_passiveUnlockInProgress = false;
        m_selectedSlot = null;
        m_entryList.ClearEntries();
        if (!GameManager.ShuttingDown)
            OnSkillsTabDisabled?.Invoke();
    }

    /// <summary>Returns the layout of a skill's row. Some skills have one of their own.</summary>
    private int GetRowTID(CombatantSkillInstance skill)
    {
        if (Hero.SaveData is not { m_unlocked: true } hero || skill.SlotInfo?.IsLocked(hero) != false)
            return m_lockedSkillEntryTID;
        return skill.Template.Appearance?.ScaledEntryVisualTID is { } own and not tid.NULL ? own : m_skillEntryTID;
    }

    private void HighlightDie(SkillEntry row) =>
        row.SetDieHighlighted(row.SkillTID == m_selectedSlot?.SkillTID ? m_selectedSlot.SlotIndex : MORVConsts.INVALID_INDEX);

    private void AddPassive(TalentReqInfo passive)
    {
        var talent = Session.Loader.LoadAsset<TalentTemplate>(passive.m_talentTID)?.CreateInstance(Hero);
        if (talent is null)
            return;

        // If the player doesn't own the hero, the passive can only be looked at.
        var hero = Hero.SaveData!;
        m_entryList.AddEntry<TalentEntry>(hero.m_unlocked ? m_talentEntryTID : m_lockedTalentEntryTID)?.Initialize(
            new(Hero, passive, talent, hero is { m_unlocked: true, IsMercenary: false } ? TryPassivePurchase : null),
            m_passiveUnlockInProgress);
    }

    private void OnPassivesUnlocked()
    {
        m_passiveUnlockInProgress = false;
        if (!IsLive)
            return;
        AudioManager.PlaySound("upgrade");
        m_entryList.GetEntryList<TalentEntry>().ForEach(entry => entry.TriggerUnlockAnimation());
    }
}
