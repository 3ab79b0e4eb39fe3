using Platform.Accounting;

namespace MORV.Shared;

/// <summary>A balance that a developer has set in the console.</summary>
public sealed class CurrencyModification_CSRSet : CurrencyModification
{
    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        if (updateExchange)
            currency.Adjust(Gain, new PurchaseInfo(LedgerReason.CSR, TemplateId: TemplateID, Source: "CSR", ItemType: ItemType));
    }
}

/// <summary>The first balance of a currency that is new to the player. It is recorded in the ledger.</summary>
public sealed class CurrencyModification_Default : CurrencyModification
{
    public override void UpdateCurrency(Currency currency, bool updateExchange, bool queueCurrencyTravel, string endPoint)
    {
        if (updateExchange)
            currency.InitializeFromStorage(Balance, setToDefault: true);
    }
}

/// <summary>The balance that the service has stored, which replaces the game's own. Nothing is recorded, because nothing has changed.</summary>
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
