namespace MORV.Client;

/// <summary>A single alert for all heroes, active while its condition is met for any of them.</summary>
public abstract class AnyCombatantAlertHandler : BasicAlertHandler
{
    public override void Initialize()
    {
        Session.OnItemCacheUpdated += OnItemCacheUpdated;
        Session.OnCombatantCacheUpdated += OnCombatantCacheUpdated;
        Session.OnCurrencyCacheUpdated += OnCurrencyCacheUpdated;
        PlayerDataManager.OnUnseenItemsChanged += OnUnseenItemsChanged;

        // There are no such alerts in the tower, so what is won there only counts after leaving it.
        Session.OnGameModeChanged += UpdateAlertState;
        UpdateAlertState();
    }

    public void UpdateAlertState() => SetAlertActive(null, ShouldAlert());

    protected virtual void OnItemCacheUpdated() => UpdateAlertState();

    protected virtual void OnCombatantCacheUpdated() => UpdateAlertState();

    protected virtual void OnUnseenItemsChanged() => UpdateAlertState();

    protected virtual void OnCurrencyCacheUpdated() => UpdateAlertState();

    protected virtual bool ShouldAlert() => Session.Combatants.Any(ShouldAlert);

    protected abstract bool ShouldAlert(CombatantSaveData hero);
}

public sealed class AnyCombatantBetterAlertHandler : AnyCombatantAlertHandler
{
    public override string AlertName => "AnyCombatantBetter";

    protected override bool ShouldAlert(CombatantSaveData hero) => hero.GetTemplate(Session.Loader) is not null
        && AlertHelpers.CombatantCanProgressOrHasBetterItems(
            hero, Session, Session.PowerCache, HeroPurchases.XPCurrency, Session.UserSaveData.PlayerProgression);
}

public sealed class AnyCombatantCanRankUpAlertHandler : AnyCombatantAlertHandler
{
    public override string AlertName => "AnyCombatantCanRankUp";

    public override void MarkViewed(object? optionalData)
    {
    }

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CombatantCanRankUp(hero);
}

public sealed class AnyCombatantCanUnlockAlertHandler : AnyCombatantAlertHandler
{
    public override string AlertName => "AnyCombatantCanUnlock";

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CanUnlockCombatant(hero);
}

public sealed class AnyCombatantHasEmptySlotAlertHandler : AnyCombatantAlertHandler
{
    public override string AlertName => "AnyCombatantHasEmptySlot";

    public override void Initialize()
    {
        PlayerDataManager.OnUnseenSlotUpdated += UpdateAlertState;
        base.Initialize();
    }

    protected override bool ShouldAlert(CombatantSaveData hero) =>
        AlertHelpers.CombatantHasEmptySlotWithAvailableGear(hero) || AlertHelpers.CombatantHasEmptySlotWithAvailableDice(hero);
}

public sealed class AnyCombatantHasUnseenLevelUpAlertHandler : AnyCombatantAlertHandler
{
    public override string AlertName => "AnyCombatantHasUnseenLevel";

    public override void Initialize()
    {
        base.Initialize();
        CharacterSheetStatsTab.OnPurchasableLevelUpSeen += _ => UpdateAlertState();
    }

    public override void MarkViewed(object? optionalData)
    {
    }

    protected override bool ShouldAlert(CombatantSaveData hero) => AlertHelpers.CombatantHasUnseenLevelUp(hero);
}
