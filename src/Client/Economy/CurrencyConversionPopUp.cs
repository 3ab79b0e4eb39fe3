namespace MORV.Client;

/// <summary>What has become of currencies that lay above their limit.</summary>
[ShownAtHome(PopUpRank.CurrencyConversion)]
internal sealed class CurrencyConversionPopUp : IPopUp
{
    public bool IsDue => PopUpQueue.MayAnnounce && Session.CurrencySaveData.CheckForPendingCurrencyConvert();

    public bool IsOver => ServiceManager.Instance.IsIdle;

    public void TryShow() => CurrencyHelpers.CheckForCurrencyConversion(UIManager.Instance.GetUI<HomeUI>()?.Notifier);
}
