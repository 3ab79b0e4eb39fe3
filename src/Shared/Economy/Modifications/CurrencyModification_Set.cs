using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Customer service has set a balance.</summary>
public sealed class CurrencyModification_CSRSet : CurrencyModification
{
    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        if (updateExchange)
            currency.Adjust(Gain, new PurchaseInfo(LedgerReason.CSR, TemplateId: TemplateID, Source: "CSR", ItemType: ItemType));
    }
}

/// <summary>The first balance of a currency that the player never had. It writes a ledger row.</summary>
public sealed class CurrencyModification_Default : CurrencyModification
{
    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        if (updateExchange)
            currency.InitializeFromStorage(Balance, setToDefault: true);
    }
}

/// <summary>A balance as the service has it stored, whatever the game held. It is no change, so nothing is recorded.</summary>
public sealed class CurrencyModification_LoadFromStorage : CurrencyModification
{
    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        if (!updateExchange)
            return;
        currency.InitializeFromStorage(Balance, setToDefault: false);
        currency.Exchange.Session.GetCurrencySaveData(ID)?.SetBalance(Balance);
    }
}
