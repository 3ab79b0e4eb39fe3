namespace MORV.Client;

/// <summary>Shows what the amounts above a currency's limit have been converted to.</summary>
[ShownAtHome(PopUpRank.CurrencyConversion)]
internal sealed class CurrencyConversionPopUp : IPopUp
{
    public bool IsDue => Session.CurrencySaveData.CheckForPendingCurrencyConvert();

    public bool IsOver => ServiceManager.Instance.IsIdle;

    public void TryShow() => CurrencyHelpers.CheckForCurrencyConversion(UIManager.Instance.GetUI<HomeUI>()?.Notifier);
}
