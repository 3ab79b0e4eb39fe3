namespace MORV.Client;

/// <summary>What has become of currencies that lay above their limit.</summary>
[ShownAtHome(HomePopUp.CurrencyConversion)]
internal sealed class CurrencyConversionPopUp : IHomePopUp
{
    public void TryShow() => CurrencyHelpers.CheckForCurrencyConversion(UIManager.Instance.GetUI<HomeUI>()?.Notifier);
}
