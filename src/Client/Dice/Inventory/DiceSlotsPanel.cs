namespace MORV.Client;

/// <summary>A hero's skills, each with the dice that it throws.</summary>
public sealed class DiceSlotsPanel : Component
{
    private readonly int m_skillEntryTID;
    private readonly EntryListElement m_skills = null!;

    private CombatantSaveData? m_hero;

    public void Show(CombatantSaveData hero, Action<HeroSlot> onSlotClicked)
    {
        m_hero = hero;
        CharacterSheetSkillsTab.NoteSkillsShown(hero);
        m_skills.ClearEntries();
        foreach (var slots in HeroSlot.DiceOf(hero).GroupBy(slot => slot.SkillTID))
            m_skills.AddEntry<DiceSlotsEntry>(m_skillEntryTID)!.Initialize([.. slots], onSlotClicked);
    }

    private void OnUnequipAllClicked() => ItemRequests.UnequipAllDice(m_hero!);
}

/// <summary>One skill with its die slots.</summary>
public sealed class DiceSlotsEntry : Component
{
    private readonly int m_slotEntryTID;
    private readonly Image m_icon = null!;
    private readonly Label m_skillName = null!, m_dieType = null!;
    private readonly EntryListElement m_slots = null!;

    public void Initialize(List<HeroSlot> slots, Action<HeroSlot> onSlotClicked)
    {
        var session = GameManager.Session;
        var skill = slots[0].Skill!;
        var type = session.Loader.LoadAsset<DescriptorTemplate>(session.GameSettings.GetCombatDieTypeDescriptor(skill.DescriptorTIDs));
        m_icon.ApplySprite(skill.Appearance?.SpriteTID ?? 0);
        m_skillName.SetText(skill.Appearance?.Name);
        m_dieType.SetText(type is null ? "BAG_TAKES_ANY_DICE" : "BAG_TAKES_DICE",
            MadlibBlock.With("NAME", type?.DisplayName ?? new()));
        slots.ForEach(slot => m_slots.AddEntry<HeroSlotEntry>(m_slotEntryTID)!.Initialize(slot, onSlotClicked));
    }
}
