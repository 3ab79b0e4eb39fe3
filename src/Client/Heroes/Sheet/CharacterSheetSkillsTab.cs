namespace MORV.Client;

/// <summary>A hero's skills with their dice, then its passives.</summary>
public sealed class CharacterSheetSkillsTab : CharacterSheetTab
{
    [TemplateIDField] private readonly int m_skillEntryTID, m_talentEntryTID;
    private readonly EntryListElement m_entryList = null!;

    static CharacterSheetSkillsTab() => AppStatics.OnReset(() => OnSkillsShownForCharacter = null);

    /// <summary>At every refresh, before the rows are filled.</summary>
    public static event Action<CombatantSaveData?>? OnSkillsShownForCharacter;

    /// <summary>For the dice slots of every tab: a locked one is offered for sale, an open one leads to the bag.</summary>
    public static void OnDieClicked(DieSlotEntry entry)
    {
        var slot = entry.Slot!;
        if (!slot.IsBought && slot.Hero.SaveData!.m_unlocked)
            slot.TryBuy();
        else if (slot.Hero.SaveData is { m_unlocked: true } hero)
            BagUI.OpenUI(new(hero.InventoryID, slot.Skill.SlotInfo!.SkillTID, slot.Index, slot.Skill.SlotInfo.SlotInfos[slot.Index]));
        else
            entry.ShowTooltip();
    }

    /// <inheritdoc cref="OnDieClicked(DieSlotEntry)"/>
    public static void OnDieClicked(SkillEntry.EntryInitData skill, InventoryItemEntry.EntryInitData die)
    {
        if (skill.Combatant is not { SaveData: { m_unlocked: true } hero } combatant)
            return;
        if (!die.IsLocked)
            BagUI.OpenUI(new(hero.InventoryID, die.SkillTID, die.SlotIndex, die.SlotInfo!));
        else if (!hero.Progress.IsSkillSlotUnlocked(die.ParentIndex, die.SlotIndex))
            HeroPurchases.TryRankUp(combatant, die.ParentIndex, die.SlotIndex);
    }

    /// <inheritdoc cref="CharacterSheetGearTab.NoteGearShown"/>
    public static void NoteSkillsShown(CombatantSaveData? hero) => OnSkillsShownForCharacter?.Invoke(hero);

    public override void Refresh()
    {
        NoteSkillsShown(Hero.SaveData);
        m_entryList.ClearEntries();
        foreach (var skill in Hero.ActivatableSkills)
            m_entryList.AddEntry<SkillEntry>(m_skillEntryTID)?.Initialize(new(Hero, skill.SlotInfo, skill, skill.SaveData, OnDieClicked));
        foreach (var passive in Hero.Skills!.PassiveTalents.Where(passive => passive.m_showInUI))
            m_entryList.AddEntry<TalentEntry>(m_talentEntryTID)?.Initialize(Hero, passive, TryPassivePurchase);
    }

    private void TryPassivePurchase(TalentTemplate passive) => HeroPurchases.TryPassivePurchase(Hero, passive, () =>
    {
        AudioManager.PlaySound("upgrade");
        Library.CharacterRender.OrNone()?.PlayRankUpAnimation();
        m_entryList.GetEntryList<TalentEntry>().ForEach(entry => entry.TriggerUnlockAnimation());
    });
}
