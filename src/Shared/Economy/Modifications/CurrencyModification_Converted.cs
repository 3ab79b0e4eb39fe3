using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A change that converts one currency into another.</summary>
public abstract class CurrencyModification_Converted : CurrencyModification
{
    public string ConvertToID { get; set; } = "";
    public int ConvertToPrevBalance { get; set; }
    public int ConvertToNewBalance { get; set; }

    protected int ConvertedGain => int.CreateSaturating((long)ConvertToNewBalance - ConvertToPrevBalance);

    /// <summary>Shows that the first currency is full, followed by what the amount was converted into.</summary>
    protected void ShowConversion(GameSession session, ICollection<DisplayInfo> list, DisplayInfoOptions? options, int amount)
    {
        if (session.GetCurrencyTemplate(ID) is not { } from || session.GetCurrencyTemplate(ConvertToID) is not { } to)
            return;
        if (options?.IsRollUpSKU(ID) == true)
            TakeOut(list, from);
        list.Add(from.CreateDisplayInfo(amount, BalanceDisplayType.Maxed));
        Show(list, to, ConvertedGain, options?.RollUpCurrencyConversions == true);
    }
}

/// <summary>A gain that is partly converted at once. The balances of the first currency only include the part that is kept.</summary>
public sealed class CurrencyModification_AddConverted : CurrencyModification_Converted
{
    public int OriginalRewardAmount { get; set; }

    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        var session = currency.Exchange.Session;
        if (session.GetStoredCurrency(ConvertToID) is not { } convertTo)
            return;

        DefaultSource(endPoint);
        updateExchange |= IsForceExchangeUpdate();
        if (updateExchange && Gain > 0)
            Adjust(currency, Gain);

        // The shop adds purchased currency itself, but it doesn't know what the excess is converted into.
        if ((updateExchange || Source == AccountingHelpers.STORE_PURCHASE) && ConvertedGain > 0)
            Adjust(convertTo, ConvertedGain);

        if (queueCurrencyTravel && Gain > 0)
        {
            session.QueueTravel(ID, Source, Gain);
            session.QueueTravel(ConvertToID, Source, ConvertedGain);
        }
    }

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null)
    {
        if (OriginalRewardAmount != 0)
            ShowConversion(session, outList, options, OriginalRewardAmount);
    }
}

/// <summary>Converts a part of the current balance.</summary>
public sealed class CurrencyModification_SubtractConverted : CurrencyModification_Converted
{
    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        if (!updateExchange || currency.Exchange.Session.GetStoredCurrency(ConvertToID) is not { } convertTo)
            return;

        DefaultSource(endPoint);
        if (Gain < 0)
            Adjust(currency, Gain);
        if (ConvertedGain > 0)
            Adjust(convertTo, ConvertedGain);
    }

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null) =>
        ShowConversion(session, outList, options, -Gain);
}
