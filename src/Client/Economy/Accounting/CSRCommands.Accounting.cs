using Platform.Accounting;

namespace MORV.Client;

// Commands for what this device knows about the player's balances and purchases. The service isn't told of any change.
public sealed partial class CSRCommands
{
    private const string ACCOUNTING = "Accounting", LINE = "======================================";

    [CSRCommand(m_category = ACCOUNTING, m_description = "Forces refresh of LTVData cache from web")]
    private void RefreshCachedLTVData() => LTVDataRequest.Send();

    /// <param name="currencyID">The currency's SKU or name.</param>
    [CSRCommand(m_category = ACCOUNTING, m_description = "Sets the value of the specified currency to the specified amount.")]
    private void SetCurrency(string currencyID, int amount)
    {
        var factory = Session.ItemFactory;
        var creator = factory.GetCreator(currencyID) ?? factory.CurrencyCreators.FirstOrDefault(currency => NameOf(currency) == currencyID);
        SetCurrencyBalance(creator as CurrencyCreator, amount);
    }

    [CSRCommand(m_category = ACCOUNTING, m_description = "Sets all currencies to a value.")]
    private void SetAllCurrencies(int amount)
    {
        var creators = Session.ItemFactory.CurrencyCreators.Where(creator => creator.ProductID != "").ToList();
        if (creators.Count == 0)
            CSR.SubSys.Error("SetAllCurrencies - no currencies found");
        creators.ForEach(creator => SetCurrencyBalance(creator, amount));
    }

    [CSRCommand(m_category = UTILITY, m_description = "Deletes all cached LTV data")]
    private void DeleteLTVData() => LTVData.DeleteForCID(LoginIDs.CID);

    [CSRCommand(m_category = UTILITY, m_description = "Displays all cached LTV data")]
    private void GetLTVData()
    {
        CSR.SubSys.Status(LINE);
        if (LTVData.GetFromCID(LoginIDs.CID) is { } figures)
        {
            foreach (var figure in typeof(LTVData).GetProperties())
                CSR.SubSys.Status($"{figure.Name}: {Shown(figure.GetValue(figures))}");
        }
        else
        {
            CSR.SubSys.Status("No cached LTV data");
        }
        CSR.SubSys.Status(LINE);

        static string Shown(object? value) => value switch
        {
            double money => $"{money:C}",
            long time => ServerTimeToTimeString(time),
            _ => $"{value}",
        };
    }

    [CSRCommand(m_category = UTILITY, m_description = "Resets all DM trigger counts")]
    private void ResetDMTriggers() => EventCounts.ResetAll(LoginIDs.CID);

    private static void SetCurrencyBalance(CurrencyCreator? creator, int amount)
    {
        if (creator is null || Session.Exchange.GetCurrency(creator.ProductID) is not { } currency)
        {
            CSR.SubSys.Error("SetCurrencyBalance - currency is not valid");
            return;
        }
        if (amount < 0)
        {
            CSR.SubSys.Error($"SetCurrencyBalance - Amount must be positive - {amount}");
            return;
        }
        if (currency.WholeBalance != amount)
        {
            currency.Adjust(amount - currency.WholeBalance,
                new PurchaseInfo(LedgerReason.CSR, TemplateId: creator.ID, Source: "CSR", ItemType: creator.ItemType));
        }
    }

    /// <param name="time">In milliseconds since 1970; 0 for never.</param>
    private static string ServerTimeToTimeString(long time) =>
        time == 0 ? "0" : $"{TimeHelpers.EPOCH_START.AddMilliseconds(time).ToLocalTime()}";
}
