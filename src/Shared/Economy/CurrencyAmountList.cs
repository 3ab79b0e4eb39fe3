namespace MORV.Shared;

/// <summary>A price in several currencies. Null entries cost nothing, but make the price invalid.</summary>
[PublicAPI]
public abstract class CurrencyAmountListBase<T> : List<T> where T : CurrencyAmount
{
    public bool IsValid(GameSession session) => Count > 0 && TrueForAll(amount => amount?.IsValid(session) == true);

    /// <summary>Whether the player can pay the price. Entries of the same currency are added up.</summary>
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
