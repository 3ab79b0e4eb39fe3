namespace MORV.Client;

/// <summary>Extends dungeons with what they do on screens.</summary>
public static class DungeonTemplate_Extension
{
    public static IDungeonKindOnScreen? KindOnScreen(this DungeonTemplate dungeon) => OnScreen.Of<IDungeonKindOnScreen>(dungeon.Type);

    public static void OpenDifficultySelectionUI(this DungeonTemplate dungeon) =>
        dungeon.KindOnScreen()?.OpenDifficultySelectionUI(dungeon, dungeon.GroupID);

    /// <summary>Goes to the hub, and there to the screen of the dungeon's kind.</summary>
    [PublicAPI]
    public static void OpenDungeonViaHomePhase(this DungeonTemplate dungeon)
    {
        if (dungeon.KindOnScreen() is { } kind)
            HomePhase.GoToDestination(new HomePhaseDestinationInfo(kind.HomePhaseDestination, dungeon.TID));
    }

    /// <summary>Returns why the player can't enter this dungeon, or any of its kind.</summary>
    public static LocalizationText GetLockedText(this DungeonTemplate dungeon) => dungeon.Type is not { } kind
        ? Session.LocSettings.ThisRotatingDungeonLockedText
        : kind.IsUnlocked(Session) ? kind.GetThisDungeonLockedText(Session.LocSettings)
        : kind.GetDungeonTypeLockedText(Session.LocSettings);

    /// <summary>Returns the player's attempts. If a developer has switched the schedule off, the daily ones count on closed days, too.</summary>
    public static int GetTriesToEnter(this DungeonTemplate dungeon, GameSession session)
    {
        var tries = session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon);
        return tries > 0 || session.Switches.CSREnforceDungeonSchedule ? tries : session.GetStandardAttemptsRemainingForDungeon(dungeon);
    }

    /// <summary>Shows the attempts in a text such as "2 of 3 tries". The maximum shown is never below what the player has left.</summary>
    public static void ShowTries(this DungeonTemplate dungeon, Label text)
    {
        var left = Math.Max(0, Session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon));
        text.SetMadlibArgs("CUR", left, refresh: false);
        text.SetMadlibArgs("MAX", Math.Max(left, dungeon.GetMaxAttempts(Session)));
    }

    /// <summary>Helps a player who has no attempts left: offers patronage or an additional attempt, or says when there will be new ones.</summary>
    /// <param name="resume">
    /// Called after an attempt was bought, to continue with what the player wanted. Null if none is to be offered for sale.
    /// </param>
    public static void OfferAttempt(this DungeonTemplate dungeon, Action? resume)
    {
        // Patronage can't open a dungeon that is closed today.
        var isOpenToday = dungeon.ScheduleAllowsEntry(Session.UtcNow);
        if (isOpenToday && dungeon.OfferVipForAttempts())
            return;
        if (resume is not null && dungeon.CanPurchaseBonusAttempts(Session, Session.UtcNow))
            dungeon.OpenBonusAttemptPurchaseUI(resume, null);
        else
            MessageBox.OK(isOpenToday ? Session.LocSettings.NoMoreAttemptsAvailable : dungeon.GetLockedText());
    }

    public static void OpenBonusAttemptPurchaseUI(this DungeonTemplate dungeon, Action? onConfirm, Action? onCancel)
    {
        if (dungeon.KindOnScreen() is { } kind)
            kind.OpenBonusAttemptPurchaseUI(dungeon, () => dungeon.PurchaseDungeonBonusAttempt(onConfirm), onCancel);
        else
            onCancel?.Invoke();
    }

    public static void PurchaseDungeonBonusAttempt(this DungeonTemplate dungeon, Action? onSuccess)
    {
        // The dungeon may have opened while the player was being asked. The service doesn't sell an attempt to players who have one.
        if (Session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon) > 0)
            onSuccess?.Invoke();
        else if (dungeon.BonusAttemptCost is { } cost && !cost.CanSpendAmount(Session))
            NotEnoughCurrencyUI.OpenUI(cost);
        else
            PlayerDataManager.Instance.PurchaseDungeonBonusAttempt(
                dungeon.TID, _ => onSuccess?.Invoke(),
                new OnCancelOnlyReloadNetworkErrorHandler(() => dungeon.PurchaseDungeonBonusAttempt(onSuccess)));
    }

    /// <inheritdoc cref="NotEnoughVipUI.OfferMoreAttempts"/>
    public static bool OfferVipForAttempts(this DungeonTemplate dungeon) =>
        NotEnoughVipUI.OfferMoreAttempts(VipProgressionCostTemplate.GetNextLevelWithAdditionalAttempts(Session, dungeon));
}
