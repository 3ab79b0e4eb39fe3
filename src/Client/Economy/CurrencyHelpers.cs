namespace MORV.Client;

/// <summary>Helpers for screens that show or consume currencies.</summary>
public static class CurrencyHelpers
{
    public static int GetSpriteTIDForCurrency(string currencyID) =>
        Session.GetCurrencyTemplate(currencyID)?.Appearance?.SpriteTID ?? 0;

    [PublicAPI]
    public static Sprite? GetSpriteForCurrency(string currencyID) => AssetFactory.Instance.LoadAsset<Sprite>(GetSpriteTIDForCurrency(currencyID));

    /// <summary>Returns what the currency's counter shows: the balance without the amounts that are still flying there.</summary>
    public static int GetCurrencyBalance(CurrencyTemplate? template)
    {
        if (template is null)
            return 0;

        // A stash that has just overflowed still shows its old level until the gain arrives.
        var shown = GetCurrencyBalanceSansTraveling(template) - SKUTravel.GetTotalAmount(template.ProductID);
        if (shown < 0 && template.ProductID == AccountingHelpers.STASH_XP_CURRENCY)
            shown += Session.BoardSettings.MaxStashXP;
        return Math.Max(shown, 0);
    }

    /// <summary>Returns the player's real balance, including amounts that are still flying.</summary>
    public static int GetCurrencyBalanceSansTraveling(CurrencyTemplate? template) =>
        Math.Max(0, template?.ProductID == AccountingHelpers.STASH_XP_CURRENCY
            ? StashHelpers.GetBoardStashXP()
            : Session.GetBalance(template?.ProductID));

    [PublicAPI]
    public static int GetCurrencyBalanceSansTraveling(string currencyID) =>
        GetCurrencyBalanceSansTraveling(Session.GetCurrencyTemplate(currencyID));

    /// <summary>When the currency next refills by itself; null if it doesn't, for example because it is full.</summary>
    public static DateTime? GetNextRefill(CurrencyTemplate? template) =>
        template is RegeneratingCurrencyTemplate refilling && Session.GetBalance(refilling.ProductID) < refilling.GetCapacity(Session)
            ? Session.UtcNow.AddSeconds(refilling.GetTimeRemainingForRestore(Session))
            : null;

    /// <summary>The service only adds a refill with its next call, but the counter shows it as soon as it is due.</summary>
    /// <returns>The amount that is due, and the seconds until the next refill; 0 if the currency is full.</returns>
    public static (int Due, double Wait) GetRefill(RegeneratingCurrencyTemplate currency)
    {
        var (due, wait) = LookAhead(currency);
        var isFull = Session.GetBalance(currency.ProductID) + due >= currency.GetCapacity(Session);
        return (due, isFull ? 0 : Math.Max(1, wait));
    }

    /// <summary>Returns the seconds until the next refill. If the currency is full, calculates as if some of it were used now.</summary>
    public static double GetTimeToRefill(RegeneratingCurrencyTemplate currency) => LookAhead(currency).Wait;

    /// <summary>
    /// Whether the currency can be consumed. If not, the player is told that they have too little of it, or have used it too often.
    /// </summary>
    public static bool TestCanConsume(CurrencyTemplate template, int boardTID) =>
        Explain(template, boardTID) == PlayerDataResponseStatus.None;

    /// <param name="team">The heroes to use it on; null for the game mode's latest team.</param>
    public static void TryConsume(CurrencyTemplate template, int boardTID, Action? onSuccess, List<string>? team = null)
    {
        const string endpoint = nameof(PlayerDataManager.ConsumeCurrency);
        var status = Explain(template, boardTID);
        if (status == PlayerDataResponseStatus.None)
        {
            var handler = new AlwaysReloadNetworkErrorHandler(() => TryConsume(template, boardTID, onSuccess, team));
            PlayerDataManager.Instance.ConsumeCurrency(template.TID, boardTID, onSuccess, handler, team);
        }
        else if (status is not (PlayerDataResponseStatus.CantAfford or PlayerDataResponseStatus.ConsumeUsageExhausted))
        {
            ServiceManager.ShowErrorMessage(status, endpoint, null);
        }
    }

    /// <summary>Makes the service convert amounts above the limits, and shows the player the result.</summary>
    public static void CheckForCurrencyConversion(TieredSpenderVFXNotifier? notifier)
    {
        if (!Session.CurrencySaveData.CheckForPendingCurrencyConvert())
            return;
        TieredSpenderVFXNotifier.InitializeForPurchase(notifier);
        PlayerDataManager.Instance.DoCurrencyConversion(answer =>
        {
            List<DisplayInfo> converted = [];
            answer.GetDisplayInfos(Session, converted, new() { RollUpCurrencyConversions = true },
                AccountingHelpers.CURRENCY_CONVERT);
            RewardsUI.OpenUI(converted);
        }, new SilentGiftNetworkErrorHandler());
    }

    /// <summary>Asks the player before a currency is consumed. If it would be wasted, cancelling is the main answer.</summary>
    /// <inheritdoc cref="TryConsume"/>
    public static void ShowConsumePrompt(this CurrencyTemplate template, Action consumeConfirmed, List<string>? team = null)
    {
        var use = new ButtonConfig(Session.LocSettings.UseButtonLabel, consumeConfirmed);
        var cancel = new ButtonConfig(Session.LocSettings.CancelButtonLabel);
        if (WouldHealNobody(template, team))
            MessageBox.Custom("CURRENCY_NOBODY_HURT", cancel, use with { IsCostly = true });
        else
            MessageBox.Custom(
                template.ConsumePromptBody ?? "CURRENCY_CONSUME_PROMPT", MadlibBlock.With("HEAL", template.HealPercent), icon: null, use, cancel);
    }

    public static void ShowNotEnough(this CurrencyTemplate template) => NotEnoughCurrencyUI.OpenUI(template);

    /// <summary>Returns what has become due since the last refill, and the seconds until the next one.</summary>
    private static (int Due, double Wait) LookAhead(RegeneratingCurrencyTemplate currency)
    {
        var record = currency.GetRegenCurrencySaveData(Session);
        var stored = Session.GetBalance(currency.ProductID);
        var (balance, lastRefill) = currency.Restore(record, stored, currency.GetCapacity(Session), Session.UtcNow.ToUnixSeconds());
        return (balance - stored, currency.GetTimeRemainingForRestore(record.RestoredAt(lastRefill), Session.UtcNow));
    }

    private static bool WouldHealNobody(CurrencyTemplate template, List<string>? team) => template.ConsumeEffect is HealHeroesConsumeLogic
        && !(team ?? Session.GetTeamByType(Session.CurrentGameModeTID) ?? Session.BoardTeam).Select(Session.GetCombatantSaveData)
            .Any(hero => hero?.m_remainingHealthPerc is > 0 and < 1);

    private static PlayerDataResponseStatus Explain(CurrencyTemplate template, int boardTID)
    {
        var status = template.CanConsume(CurrencyTemplate.ConsumeParticipant(Session, boardTID));

        // Don't offer to sell something that the player couldn't use now.
        if (status == PlayerDataResponseStatus.CantAfford && template.ConsumeEffect?.IsUsedUp(Session, template) == true)
            status = PlayerDataResponseStatus.ConsumeUsageExhausted;
        if (status == PlayerDataResponseStatus.CantAfford)
            template.ShowNotEnough();
        else if (status == PlayerDataResponseStatus.ConsumeUsageExhausted)
            MessageBox.OK(Session.LocSettings.GetServiceErrorText(status)!);
        return status;
    }
}
