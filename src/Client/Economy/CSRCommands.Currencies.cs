using static MORV.Shared.RegeneratingCurrencyTemplate;

namespace MORV.Client;

// Commands for the player's balances, and for the refill times of currencies. The service has the final say on all of them.
public sealed partial class CSRCommands
{
    private const string CURRENCY = "Currency";

    private static IEnumerable<CSRParameterValue> CurrencyTypesByName() =>
        Session.ItemFactory.AllCreators.OfType<CurrencyCreator>().Where(currency => currency.ProductID != "")
            .Select(currency => new CSRParameterValue(currency.ProductID, $"{NameOf(currency)} ({currency.ProductID})", currency.ProductID));

    /// <summary>The name of the file that describes the currency.</summary>
    private static string NameOf(CurrencyCreator currency) =>
        (currency as MORVCurrencyCreator)?.GetTemplate(Loader)?.name ?? currency.DebugName;

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL, m_description = "Sets the value of Gems to the specified amount")]
    private void SetGems([CSRParameterIntRange(0, 20000)] int amount) => ServiceSetCurrencyBalance(AccountingHelpers.GEMS_CURRENCY, amount);

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL, m_description = "Sets the value of Gold to the specified amount.")]
    private void SetGold([CSRParameterIntRange(0, 20000)] int amount) => ServiceSetCurrencyBalance(AccountingHelpers.GOLD_CURRENCY, amount);

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL, m_description = "Sets the value of Dice Rolls energy to the specified amount.")]
    private void SetEnergy([CSRParameterIntRange(0, 20000)] int amount) => ServiceSetCurrencyBalance(AccountingHelpers.DICEROLLS_CURRENCY, amount);

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL, m_description = "Sets the value of a currency to the specified amount.")]
    private void ServiceSetCurrencyBalance(
        [CSRParameterOption(typeof(CSRCommands), nameof(CurrencyTypesByName))] string currencyID,
        [CSRParameterIntRange(0, 20000)] int amount) =>
        PlayerDataManager.Instance.CSRSetCurrencyBalance(
            currencyID, amount, new CSRNetworkErrorHandler(() => ServiceSetCurrencyBalance(currencyID, amount)));

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL, m_description = "adds the specified amount to a currency.")]
    private void ServiceAddCurrencyBalance(
        [CSRParameterOption(typeof(CSRCommands), nameof(CurrencyTypesByName))] string currencyID,
        [CSRParameterIntRange(0, 20000)] int amount) =>
        PlayerDataManager.Instance.CSRAddCurrencyBalance(
            currencyID, amount, ShowRewards, new CSRNetworkErrorHandler(() => ServiceAddCurrencyBalance(currencyID, amount)));

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL, m_description = "prints the balance of the specified currency.")]
    private void PrintCurrencyBalance([CSRParameterOption(typeof(CSRCommands), nameof(CurrencyTypesByName))] string currencyID)
    {
        if (Session.CurrencySaveData.GetCurrencySaveData(currencyID) is { } stored)
            CSR.SubSys.Status($"{currencyID} Balance= {stored.Balance}");
        else
            CSR.SubSys.Error($"Cannot print currency balance. unknown currencyID. : CurrencyID={currencyID}");
    }

    /// <param name="intervalSeconds">For a currency that refills gradually. The hour and the minute are for one that refills once a day.</param>
    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL,
        m_description = "Changes the Regenerating Currency's Timer (TimeOfDay or Interval).")]
    private void ChangeRegenCurrencyTimer(
        [CSRParameterTID(typeof(RegeneratingCurrencyTemplate))] int regenCurrencyTID, [CSRParameterIntRange(0, 23)] int newRestoreUTCHour,
        [CSRParameterIntRange(0, 59)] int newRestoreUTCMinute, [CSRParameterIntRange(1, 10000)] int intervalSeconds)
    {
        if (AssetCacher.Instance.CacheAsset<RegeneratingCurrencyTemplate>(regenCurrencyTID) is not { } currency)
        {
            sm_subSys.Error("Unable to get the template. Invalid Regen Currency TID.");
            return;
        }
        if (currency.m_restoreType == RestoreMethodType.TimeOfDay && (newRestoreUTCHour is < 0 or > 23 || newRestoreUTCMinute is < 0 or > 59))
        {
            sm_subSys.Error("Invalid range of inputs.");
            return;
        }
        float timeOfDay = newRestoreUTCMinute * TimeHelpers.SECONDS_PER_MINUTE + newRestoreUTCHour * TimeHelpers.SECONDS_PER_HOUR;
        PlayerDataManager.Instance.CSRChangeRegenCurrencyTimer(currency.TID, timeOfDay, intervalSeconds, new CSRNetworkErrorHandler(
            () => ChangeRegenCurrencyTimer(regenCurrencyTID, newRestoreUTCHour, newRestoreUTCMinute, intervalSeconds)));
    }

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL, m_description = "Remove all the Regenerating Currencies' override Timers.")]
    private void RemoveOverrideRegenCurrencyTimers() =>
        PlayerDataManager.Instance.CSRRemoveOverrideRegenCurrencyTimers(new CSRNetworkErrorHandler(RemoveOverrideRegenCurrencyTimers));

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL,
        m_description = "Sets the value of all currencies to the specified amount on the service.")]
    private void ServiceSetAllCurrencies([CSRParameterIntRange(0, 20000)] int amount) =>
        PlayerDataManager.Instance.CSRSetAllCurrencyBalances(amount, new CSRNetworkErrorHandler(() => ServiceSetAllCurrencies(amount)));

    [CSRCommand(m_category = CURRENCY, m_docsURL = DOC_URL, m_description = "tries to consume a currency.")]
    private void ConsumeCurrency([CSRParameterTID(typeof(CurrencyTemplate))] int currencyTID) =>
        PlayerDataManager.Instance.ConsumeCurrency(
            currencyTID, boardTID: tid.NULL, onSuccess: null, new CSRNetworkErrorHandler(() => ConsumeCurrency(currencyTID)));

    /// <summary>Shows what a command has given the player.</summary>
    private static void ShowRewards(InventoryModifyingResponseMessage answer) => ShowRewards(answer, null, "");

    /// <param name="onClose">Not called if there is nothing to show.</param>
    /// <param name="data">A line that is shown verbatim below the rewards.</param>
    private static void ShowRewards(InventoryModifyingResponseMessage answer, Action? onClose, string data)
    {
        RewardsUI.OpenUI(answer.GetRewards(), RewardsUI.Type.Treasure, onClose)?.ShowDisplayData(data);
    }
}
