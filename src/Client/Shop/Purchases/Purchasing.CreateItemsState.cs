using MORV.Client;
using Newtonsoft.Json.Linq;
using Platform.Accounting;

namespace Platform.Store;

public sealed partial class Purchasing
{
    /// <summary>
    /// Takes the price and requests the goods, one product at a time. Only here does the game change a balance before the service has
    /// answered. If the service refuses, the amount is refunded.
    /// </summary>
    public sealed class CreateItemsState : ITransactionState
    {
        internal const string CR_NAME = "StoreTransactionCreateItems";

        private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(CreateItemsState));

        private readonly Item m_purchasedItem;
        private readonly int m_quantity;
        private readonly string? m_source;
        private readonly JObject? m_gameDetails;
        private readonly ICollection<DisplayInfo> m_displayList;

        private string m_resultMsg = "";

        /// <summary>Whether the balances of game and service may differ, because only one of them has taken or refunded an amount.</summary>
        private bool m_mustReload;

        public CreateItemsState(Item purchasedItem, int quantity, string? source, JObject? gameDetails, ICollection<DisplayInfo> displayList)
        {
            if (quantity < 1)
                throw new ArgumentException("Quantity must be > 0", nameof(quantity));
            m_purchasedItem = purchasedItem;
            m_quantity = quantity;
            m_source = source;
            m_gameDetails = gameDetails;
            m_displayList = displayList;
        }

        public bool IsComplete { get; private set; }
        public bool IsSuccessful => ResponseCode == 0;
        public bool MayTimeout => false;

        /// <summary>The code of the last product that failed, or 0 if none did.</summary>
        public int ResponseCode { get; private set; } = -1;

        public string ResponseMessage => m_resultMsg;

        private static bool IsLoadingPlayer => Runnable.TrackedCount(PlayerDataManager.INIT_PLAYER_DATA_CR_NAME) > 0;

        /// <summary>Divides a price among products, in whole units that add up to it.</summary>
        /// <param name="weights">The products' own prices. If they have none, all shares are equal.</param>
        public static List<decimal> ShareOut(decimal price, IReadOnlyList<decimal> weights)
        {
            var areEqual = weights.Sum() <= 0;
            var costLeft = price;
            var weightLeft = areEqual ? weights.Count : weights.Sum();
            List<decimal> shares = [];
            foreach (var weight in weights.Select(weight => areEqual ? 1 : weight))
            {
                var share = weightLeft == 0 ? 0 : decimal.Round(costLeft * (weight / weightLeft));
                shares.Add(share);
                costLeft = costLeft - share;
                weightLeft = weightLeft - weight;
            }
            return shares;
        }

        public void Execute()
        {
            ResponseCode = -1;
            IsComplete = false;
            Runnable.Run(CreateItems(), CR_NAME);
        }

        private IEnumerator CreateItems()
        {
            ResponseCode = 0;
            var transRefNum = PurchaseInfo.CreateNewTransactionRefNum();
            if (GameManager.Session.Exchange.GetCurrency(m_purchasedItem.CurrencyType) is not { } currency)
            {
                Fail(-1, m_purchasedItem.CurrencyType == ""
                    ? $" (No currencyType for item with sku={m_purchasedItem.Sku})"
                    : $" (Currency '{m_purchasedItem.CurrencyType}' does not exist)");
                IsComplete = true;
                yield break;
            }

            // An amount taken while the player's data is being loaded would be lost from the balance.
            yield return Wait.Until(() => !IsLoadingPlayer);
            List<Product> products = [.. m_purchasedItem.Products];
            var shares = ShareOut(m_purchasedItem.GetCurrentSalePrice(), products.ConvertAll(product => product.Price));
            foreach (var (product, share) in products.Zip(shares))
            {
                if (GameManager.Session.ItemFactory.GetCreator(product.ItemId) is { } creator)
                {
                    var creation = new Creation(this, creator, product, currency, share * m_quantity, transRefNum);
                    creation.Begin();
                    while (!creation.IsDone)
                        yield return null;
                }
                else
                {
                    Fail(-1, $"{product.ItemId} (No Creator)");
                }
                yield return null;
            }

            // If only a part of the bundle has arrived, only the service knows what was paid.
            m_mustReload |= !IsSuccessful && products.Count > 1;
            if (m_mustReload)
            {
                PlayerDataManager.Instance.ForcePlayerDataReload();
                yield return Wait.Until(() => !IsLoadingPlayer);
            }
            IsComplete = true;
        }

        private void Fail(int code, string message)
        {
            ResponseCode = code;
            m_resultMsg = m_resultMsg == "" ? message : $"{m_resultMsg}, {message}";
        }

        /// <summary>The purchase of one product: it's paid for, requested, and then either received or refunded.</summary>
        private sealed class Creation(
            CreateItemsState state, ItemCreator creator, Product product, Currency currency, decimal paid, string transRefNum)
        {
            public bool IsDone { get; private set; }

            public void Begin()
            {
                currency.Subtract(paid, CreateInfo(LedgerReason.Purchase));
                try
                {
                    if (!creator.CreateItemViaService(OnItemCreated, CreateParams(), state.m_displayList))
                        OnItemCreated(false, VadivEdaServiceErrorCode.ServerResponseNull, null);
                }
                catch (Exception fault)
                {
                    sm_log.Error($"{product.ItemId} can't be created", fault);
                    OnItemCreated(false, VadivEdaServiceErrorCode.Unknown, null);
                }
            }

            private void OnItemCreated(bool success, VadivEdaServiceErrorCode result, InventoryModifyingResponseMessage? created)
            {
                if (IsDone)
                    return;
                IsDone = true;
                if (success)
                    return;
                currency.Add(paid, CreateInfo(LedgerReason.Refund));
                state.Fail((int)result, $"{product.ItemId} (ErrorCode: {(int)result})");

                // The answer may only have been lost. The service has then charged the player and granted the product.
                state.m_mustReload |= result == VadivEdaServiceErrorCode.ServerResponseNull;
            }

            private PurchaseInfo CreateInfo(LedgerReason reason) => new(
                reason, state.m_quantity * product.Quantity, creator.ID, transRefNum, state.m_source ?? "",
                state.m_gameDetails, creator.ItemType);

            private ItemCreateParams CreateParams()
            {
                var createParams = state.m_purchasedItem.CustomPriceCalculator?.ConstructItemParams() ?? new();
                createParams.Quantity = product.Quantity * state.m_quantity;
                createParams.TransRefNum = transRefNum;
                createParams.Reason = LedgerReason.Purchase;
                createParams.Source = createParams.Sku = state.m_purchasedItem.Sku;
                createParams.GameDetails = state.m_gameDetails;
                return createParams;
            }
        }
    }
}
