namespace MORV.Client;

/// <summary>One of the dice slots of a hero's skill.</summary>
public sealed record DieSlot(CombatantSkillInstance Skill, int Index)
{
    public CombatantInstance Hero => Skill.Combatant;

    public bool IsBought => Hero.ProgressState!.IsSkillSlotUnlocked(Skill.SkillIndex, Index);

    /// <summary>Whether the slot is closed until the hero reaches its level, even if it has been bought.</summary>
    public bool NeedsLevel => Info.IsUnlockableByLevelUp(Hero.SaveData);

    public DiceSlotInfo Info => Skill.SlotInfo!.SlotInfos[Index];

    public bool CanBeBought =>
        Hero.SaveData!.m_unlocked && Hero.CheckRankIncrease(Skill.SkillIndex, Index) == PlayerDataResponseStatus.None;

    /// <summary>Null if the slot is empty. Doesn't use the save data's own accessor, because that would add slots.</summary>
    public ItemSaveData? Die => Hero.GameSession.GetItemSaveData(Skill.SaveData?.m_equippedItems.ElementAtOrDefault(Index));

    /// <summary>The template of its die or, for a hero whom the player doesn't own, of the die that comes with the slot.</summary>
    public InventoryItemTemplate? DieTemplate => Hero.GameSession.Loader.LoadAsset<InventoryItemTemplate>(
        Hero.SaveData!.m_unlocked ? Die?.ItemTID ?? 0 : Info.m_equipOnUnlockItemTID);

    public static IEnumerable<DieSlot> AllOf(CombatantSkillInstance skill) =>
        Enumerable.Range(0, skill.SlotInfo?.SlotCount ?? 0).Select(index => new DieSlot(skill, index));

    public void TryBuy(TieredSpenderVFXNotifier? notifier) => HeroPurchases.TryRankUp(Hero, Skill.SkillIndex, Index, notifier);
}

/// <summary>
/// Shows a <see cref="DieSlot"/>: its die, an empty slot, a lock that lights up when the slot can be bought, or the level that it needs.
/// </summary>
public sealed class DieSlotEntry : Component
{
    private readonly Image m_die = null!, m_lock = null!, m_empty = null!;
    private readonly Label m_unlockLevelText = null!;
    private readonly TooltipArea m_tooltip = null!;

    private Action<DieSlotEntry>? m_onClicked;

    public DieSlot? Slot { get; private set; }

    public void Initialize(DieSlot slot, Action<DieSlotEntry>? onClicked)
    {
        Slot = slot;
        m_onClicked = onClicked;
        Owner.Name = $"slot-{slot.Skill.SkillIndex}-{slot.Index}";
        SetGrayedOut(!slot.IsBought || slot.NeedsLevel);
        m_lock.Color = Theme.Color(slot.CanBeBought ? "lamp" : "creamFaint");
        m_unlockLevelText.SetText("BAG_AT_LEVEL", MadlibBlock.With("AMT", slot.Info.UnlockLevelDisplay));
        if (slot.NeedsLevel)
            m_tooltip.Text = "BAG_NEEDS_LEVEL";
        else if (slot.IsBought && slot.DieTemplate?.m_appearance is { } die)
            m_tooltip.Describe(die.Name, die.Desc);
        else
            m_tooltip.Text = slot.IsBought ? "SHEET_EMPTY_SLOT" : "SHEET_LOCKED_SLOT";
    }

    public void ShowTooltip() => m_tooltip.ShowTooltip();

    private void SetGrayedOut(bool locked)
    {
        m_unlockLevelText.Owner.IsActive = Slot!.NeedsLevel;
        m_lock.Owner.IsActive = locked && !Slot.NeedsLevel;
        m_empty.Owner.IsActive = !locked && Slot.DieTemplate is null;
        m_die.Owner.IsActive = false;
        if (!locked && Slot.DieTemplate is { } die)
            m_die.ApplySprite(DiceDetails.EmblemOf(die)?.UISpriteTID ?? 0);
    }

    private void OnClicked() => m_onClicked?.Invoke(this);
}
