using MORV.Client;

namespace Platform.Accounting;

/// <summary>By this interface, <see cref="CoreManagers"/> finds the game's accounting manager.</summary>
public interface IAccountingManager : ICoreManager
{
    IEnumerator StartExchange();
}

/// <summary>Keeps the currencies up to date, so that those that refill do so while the player watches.</summary>
public abstract class AccountingManager : MonoSingleton<AccountingManager>, IAccountingManager
{
    private Routine? m_updating;

    /// <summary>Whether the balances are known, and can therefore change.</summary>
    public abstract bool CanAdjustBalance { get; }

    /// <summary>Seconds between two updates; 0 for none.</summary>
    public virtual float CurrencyUpdateTime => 0;

    protected static Exchange Exchange => GameManager.Session.Exchange;

    /// <summary>Starts the ledger, which sends the rows of earlier sessions. The store waits for this before it opens.</summary>
    public virtual IEnumerator StartExchange()
    {
        Ledger.Instance.UploadLedger();
        yield break;
    }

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

    /// <summary>Updates the currencies whenever the game gains or loses the focus.</summary>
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
