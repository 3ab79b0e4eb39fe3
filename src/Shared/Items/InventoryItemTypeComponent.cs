namespace MORV.Shared;

/// <summary>The rules of one kind of item: what a new piece is given, what it is worth, how many may be owned.</summary>
[DataSheetObject]
public abstract class InventoryItemTypeComponent : PolymorphicObject
{
    public abstract string AnalyticType { get; }
    public virtual StatModification.Source PowerStatModificationSource => StatModification.Source.Other;

    /// <summary>The kinds that count together against <see cref="GetInventoryLimit"/>.</summary>
    public virtual Type InventoryKind => GetType();

    /// <summary>0: it never enters the inventory, and is kept in storage.</summary>
    public abstract int GetInventoryLimit();

    public virtual List<StatBonusV2SaveData>? GetInitialStatBonuses(ProgressionSaveData progress, InventoryItemTemplate template,
        GameSession session, RNGContainer rng) => null;

    public virtual CombatDieSaveData? GenerateCombatDieData(ProgressionSaveData progress, InventoryItemTemplate template,
        GameSession session, RNGContainer rng) => null;

    public virtual AmuletSaveData? GenerateAmuletData(ProgressionSaveData progress, InventoryItemTemplate template,
        GameSession session, RNGContainer rng) => null;

    public virtual int GetPowerRating(InventoryItemTemplate template, ItemSaveData? saveData, GameSession session,
        ProgressionSaveData? overrideProgression = null) => 0;

    public virtual AppearanceComponent? SelectAppearance(ItemInstance item) => item.Template.Appearance;

    /// <summary>Called once for each step, after the record has taken it.</summary>
    public virtual void ProgressionAdvanced(ItemSaveData saveData, ProgressionType progressionType, GameSession session,
        RNGContainer rng) { }
}
