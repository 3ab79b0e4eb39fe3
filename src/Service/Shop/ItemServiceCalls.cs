using Platform.Accounting;

namespace MORV.Service;

/// <summary>The shop's item service. Its request shows no payment and no other right to the product: only a developer may ask.</summary>
[Api(VADIV_EDA_API, Developer = true)]
internal sealed class ItemServiceCalls(Call call)
{
    public MORVVadivEdaResponse CreateItem(CreateItemRequest asked)
    {
        if (asked.m_quantity is < 1 or > MORVConsts.COUNT_EXCEEDED_LIMIT)
            return new() { m_errorCode = VadivEdaServiceErrorCode.InvalidRequest };
        if (call.Session.ItemFactory.GetCreator(asked.m_productID) is null)
            return new() { m_errorCode = VadivEdaServiceErrorCode.CreateProductFailed };

        call.Changes.RefreshRegenerating();
        new GrantWork(call.Changes, AccountingHelpers.STORE_PURCHASE, LedgerReason.Purchase).Grant(asked.m_productID, asked.m_quantity);
        return new() { m_mods = call.Changes.Answer };
    }
}
