namespace MORV.Client;

/// <summary>What a dungeon does on screens.</summary>
public static class DungeonTemplate_Extension
{
    public static IDungeonKindOnScreen? KindOnScreen(this DungeonTemplate dungeon) => OnScreen.Of<IDungeonKindOnScreen>(dungeon.m_type);

    public static void OpenDifficultySelectionUI(this DungeonTemplate dungeon) =>
        dungeon.KindOnScreen()?.OpenDifficultySelectionUI(dungeon, dungeon.GroupID);

    /// <summary>Into the hub, and there to its kind's screen.</summary>
    public static void OpenDungeonViaHomePhase(this DungeonTemplate dungeon)
    {
        if (dungeon.KindOnScreen() is { } kind)
            HomePhase.GoToDestination(new HomePhaseDestinationInfo(kind.HomePhaseDestination, dungeon.TID));
    }

    /// <summary>Why the player can't enter this one, or any of its kind.</summary>
    public static LocalizationText GetLockedText(this DungeonTemplate dungeon) => dungeon.m_type is not { } kind
        ? Session.LocSettings.m_thisRotatingDungeonLockedText
        : !kind.IsUnlocked(Session) ? kind.GetDungeonTypeLockedText(Session.LocSettings)
        : !dungeon.HasCompletedRequiredBoard(Session) ? dungeon.m_boardToCompleteText
        : kind.GetThisDungeonLockedText(Session.LocSettings);

    /// <summary>A developer who has switched the schedule off may use the day's also while the dungeon is closed.</summary>
    public static int GetTriesToEnter(this DungeonTemplate dungeon, GameSession session)
    {
        var tries = session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon);
        return tries > 0 || session.Switches.CSREnforceDungeonSchedule ? tries : session.GetStandardAttemptsRemainingForDungeon(dungeon);
    }

    /// <summary>Into a text such as "2 of 3 tries". Whoever was given more than a day has still has all of them.</summary>
    public static void ShowTries(this DungeonTemplate dungeon, Label text)
    {
        var left = Math.Max(0, Session.GetStandardOrBonusAttemptsRemainingForDungeon(dungeon));
        text.SetMadlibArgs("CUR", left, refresh: false);
        text.SetMadlibArgs("MAX", Math.Max(left, dungeon.GetMaxAttempts(Session)));
    }

    /// <summary>For who has no try left: offers patronage or a further try, or says when new ones come.</summary>
    /// <param name="goOn">What the player wanted: called when a try was bought.</param>
    public static void OfferAttempt(this DungeonTemplate dungeon, Action goOn)
    {
        // Patronage opens nothing that is closed today.
        var isOpenToday = dungeon.ScheduleAllowsEntry(Session.UtcNow);
        if (isOpenToday && dungeon.OfferVipForAttempts())
            return;
        if (dungeon.CanPurchaseBonusAttempts(Session, Session.UtcNow))
            dungeon.OpenBonusAttemptPurchaseUI(goOn, null);
        else
            MessageBox.OK(isOpenToday ? Session.LocSettings.m_noMoreAttemptsAvailable : dungeon.GetLockedText());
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
        if (dungeon.BonusAttemptCost is { } cost && !cost.CanSpendAmount(Session))
            NotEnoughCurrencyUI.OpenUI(cost, 1, null);
        else
            // No retry: if only the answer got lost, the try is bought already, and another would be refused.
            PlayerDataManager.Instance.PurchaseDungeonBonusAttempt(
                dungeon.TID, _ => onSuccess?.Invoke(), new AlwaysReloadNetworkErrorHandler(onRetry: null));
    }

    /// <inheritdoc cref="NotEnoughVipUI.OfferMoreAttempts"/>
    public static bool OfferVipForAttempts(this DungeonTemplate dungeon) =>
        NotEnoughVipUI.OfferMoreAttempts(
            VipProgressionCostTemplate.GetNextLevelWithAdditionalAttempts(Session, dungeon), dungeon.GetTriesToEnter(Session));
}
