using Platform.Accounting;

namespace MORV.Service;

/// <summary>The shop's item service. Its request shows no payment and no other right to the product: only a developer may ask.</summary>
[Api(VADIV_EDA_API, Developer = true)]
internal sealed class ItemServiceCalls(Call call)
{
    public MORVVadivEdaResponse CreateItem(CreateItemRequest asked)
    {
        Refusal.Unless(asked.m_quantity is >= 1 and <= MORVConsts.COUNT_EXCEEDED_LIMIT, VadivEdaServiceErrorCode.InvalidRequest);
        Refusal.Unless(call.Session.ItemFactory.GetCreator(asked.m_productID) is not null, VadivEdaServiceErrorCode.CreateProductFailed);
        new GrantWork(call.Changes, AccountingHelpers.STORE_PURCHASE, LedgerReason.Purchase).Grant(asked.m_productID, asked.m_quantity);
        return new();
    }
}
