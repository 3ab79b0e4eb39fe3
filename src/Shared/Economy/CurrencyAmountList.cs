namespace MORV.Shared;

/// <summary>A price in several currencies. Empty entries cost nothing, but make it invalid.</summary>
public abstract class CurrencyAmountListBase<T> : List<T> where T : CurrencyAmount
{
    public bool IsValid(GameSession session) => Count > 0 && TrueForAll(amount => amount?.IsValid(session) == true);

    /// <summary>Entries of one currency count together.</summary>
    public bool CanSpendAmount(GameSession session) => GrantHelpers.CanCharge(session, this);

    public List<DisplayInfo> GetDisplayInfo(GameSession session) => AccountingHelpers.GetDisplayInfos(session, this);

    public void AddEntry(T? amount)
    {
        if (amount is not null)
            Add(amount);
    }

    public int GetAmount(string currencyID) => this.Where(amount => amount?.ID == currencyID).Sum(amount => amount.Amount);
}

public sealed class CurrencyAmountList : CurrencyAmountListBase<CurrencyAmount>;
