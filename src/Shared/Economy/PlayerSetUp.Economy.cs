namespace MORV.Shared;

// Sets the initial balances, and refills what has regenerated while the player was away.
public sealed partial class PlayerSetUp
{
    [Step(Stage.Currencies)]
    private void OpenCurrencies()
    {
        List<CurrencyModification> defaults =
        [
            .. from creator in Session.ItemFactory.CurrencyCreators
               let id = creator.ProductID
               where AccountingHelpers.GetCurrency(Session, id) is not null && Session.GetCurrencySaveData(id) is null
               select new CurrencyModification_Default { ID = id, Balance = creator.m_defaultAmount, Source = SOURCE },
        ];
        Answer.DefaultCurrencies =
        [
            .. Session.CurrencySaveData.CurrencyInfos
                .Select(held => new CurrencyModification_LoadFromStorage { ID = held.ID, Balance = held.Balance }),
            .. defaults,
        ];
        defaults.ForEach(Changes.Apply);
    }

    [Step]
    private void Refill() => Changes.RefreshRegenerating();
}
