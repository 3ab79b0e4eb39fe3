namespace MORV.Client;

/// <summary>A separate alert for each hero, identified by the hero's inventory id.</summary>
public abstract class CombatantAlertHandler : MappedAlertHandlerT<string>
{
    public override void Initialize()
    {
        Session.OnItemCacheUpdated += OnItemCacheUpdated;
        Session.OnCombatantCacheUpdated += OnCombatantCacheUpdated;
        Session.OnCurrencyCacheUpdated += OnCurrencyCacheUpdated;
        PlayerDataManager.OnUnseenItemsChanged += OnUnseenItemsChanged;

        // There are no such alerts in the tower, so what is won there only counts after leaving it.
        Session.OnGameModeChanged += UpdateAllAlertStates;
        UpdateAllAlertStates();
    }

    protected virtual void OnItemCacheUpdated() => UpdateAllAlertStates();

    protected virtual void OnCombatantCacheUpdated() => UpdateAllAlertStates();

    protected virtual void OnUnseenItemsChanged() => UpdateAllAlertStates();

    protected virtual void OnCurrencyCacheUpdated() => UpdateAllAlertStates();

    protected abstract bool ShouldAlert(CombatantSaveData hero);

    protected void UpdateAllAlertStates()
    {
        foreach (var hero in Session.Combatants)
            UpdateAlertState(hero);
    }

    protected void UpdateAlertState(CombatantSaveData hero) => SetAlertActive(hero.InventoryID, ShouldAlert(hero));
}

public sealed class CombatantCanLevelUpAlertHandler : CombatantAlertHandler
{
    public override string AlertName => "CombatantCanLevel";

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CombatantCanLevelUp(hero);
}

public sealed class CombatantCanRankUpAlertHandler : CombatantAlertHandler
{
    public override string AlertName => "CombatantCanRankUp";

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CombatantCanRankUp(hero);
}

public sealed class CombatantCanUnlockAlertHandler : CombatantAlertHandler
{
    public override string AlertName => "CombatantCanUnlock";

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CanUnlockCombatant(hero);
}

public sealed class CombatantHasUnseenEmptyDiceSlotAlertHandler : CombatantAlertHandler
{
    public override string AlertName => "CombatantHasUnseenEmptyDiceSlot";

    public override void Initialize()
    {
        PlayerDataManager.OnUnseenSlotUpdated += UpdateAllAlertStates;
        base.Initialize();
    }

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CombatantHasEmptySlotWithAvailableDice(hero);
}

public sealed class CombatantHasUnseenEmptyGearSlotAlertHandler : CombatantAlertHandler
{
    public override string AlertName => "CombatantHasUnseenEmptyGearSlot";

    public override void Initialize()
    {
        PlayerDataManager.OnUnseenSlotUpdated += UpdateAllAlertStates;
        base.Initialize();
    }

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CombatantHasEmptySlotWithAvailableGear(hero);
}

public sealed class CombatantHasUnseenLevelUpAlertHandler : CombatantAlertHandler
{
    public override string AlertName => "CombatantHasUnseenLevel";

    public override void Initialize()
    {
        base.Initialize();
        CharacterSheetStatsTab.OnPurchasableLevelUpSeen += UpdateAlertState;
    }

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CombatantHasUnseenLevelUp(hero);
}
