using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A gain.</summary>
public sealed class CurrencyModification_Add : CurrencyModification
{
    public bool Bonus { get; set; }

    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        if (updateExchange || IsForceExchangeUpdate())
        {
            DefaultSource(endPoint);
            Adjust(currency, Gain, PurchaseInfoQuantity);
        }
        if (queueCurrencyTravel && Gain > 0)
            currency.Exchange.Session.QueueTravel(ID, Source, Gain);
    }

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null)
    {
        if (Gain > 0 && session.GetCurrencyTemplate(ID) is { } template)
            Show(outList, template, Gain, options?.IsRollUpSKU(ID) == true, Bonus ? EntryOverlay.Bonus : EntryOverlay.None);
    }
}

/// <summary>A cost.</summary>
public sealed class CurrencyModification_Subtract : CurrencyModification
{
    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        if (!updateExchange)
            return;
        DefaultSource(endPoint);
        Adjust(currency, Gain, PurchaseInfoQuantity);
    }
}

/// <summary>
/// A gain for which there was no room. It changes nothing and is only shown. The misspelt class name is part of the messages, so it has to
/// stay.
/// </summary>
public sealed class CurrencyModification_LostRewad : CurrencyModification
{
    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint) { }

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, DisplayInfoOptions? options = null)
    {
        if (Gain > 0 && session.GetCurrencyTemplate(ID) is { } template)
            Show(outList, template, Gain, options?.IsRollUpSKU(ID) == true, EntryOverlay.Lost);
    }
}
