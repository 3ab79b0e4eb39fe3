namespace MORV.Shared;

/// <summary>The rules for one type of item: its initial data, its power, and how many the player can own.</summary>
[DataSheetObject]
public abstract class InventoryItemTypeComponent : PolymorphicObject
{
    [PublicAPI] public abstract string AnalyticType { get; }
    public virtual StatModification.Source PowerStatModificationSource => StatModification.Source.Other;

    /// <summary>Items of the same kind share one <see cref="GetInventoryLimit"/>.</summary>
    public virtual Type InventoryKind => GetType();

    /// <summary>0 for items that never enter the inventory, but are kept in storage.</summary>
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

    /// <summary>Called for each step of progress, after the record has been updated.</summary>
    public virtual void ProgressionAdvanced(ItemSaveData saveData, ProgressionType progressionType, GameSession session,
        RNGContainer rng) { }
}
