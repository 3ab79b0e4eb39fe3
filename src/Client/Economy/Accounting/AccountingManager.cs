using MORV.Client;

namespace Platform.Accounting;

/// <summary>Keeps the live currencies up to date: what refills does so while the player looks on.</summary>
public abstract class AccountingManager : MonoSingleton<AccountingManager>
{
    private Routine? m_updating;

    /// <summary>The balances are known, so they can change.</summary>
    public abstract bool CanAdjustBalance { get; }

    /// <summary>The seconds between two updates; 0: there are none.</summary>
    public virtual float CurrencyUpdateTime => 0;

    protected static Exchange Exchange => GameManager.Session.Exchange;

    protected override void OnActivated()
    {
        if (CurrencyUpdateTime > 0)
            m_updating ??= StartRoutine(UpdateCurrenciesCR());
    }

    protected override void OnDeactivated()
    {
        m_updating?.Cancel();
        m_updating = null;
    }

    /// <summary>Won or lost.</summary>
    protected override void OnAppFocus(bool focused) => UpdateCurrencies();

    private void UpdateCurrencies()
    {
        if (CanAdjustBalance && ServerTimeManager.Instance.HasValidTime)
            Exchange.UpdateCurrencies();
    }

    private IEnumerator UpdateCurrenciesCR()
    {
        while (true)
        {
            yield return Wait.RealSeconds(CurrencyUpdateTime);
            UpdateCurrencies();
        }
    }
}
