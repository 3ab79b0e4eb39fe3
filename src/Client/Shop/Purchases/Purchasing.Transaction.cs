using Newtonsoft.Json.Linq;

namespace Platform.Store;

// A purchase goes through several states, and ends at the first one that fails.
public sealed partial class Purchasing
{
    public abstract class Transaction(Item itemToPurchase, Action<Response>? callback)
    {
        internal const string CR_NAME = "StoreTransaction";

        private const double MAX_SECONDS = 90;

        private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(Transaction));

        public Item ItemToPurchase => itemToPurchase;

        /// <summary>Null until the purchase has ended.</summary>
        public Response? Result { get; private set; }

        /// <summary>Receives what the player gets.</summary>
        protected List<DisplayInfo> DisplayList { get; } = [];

        public void Start() => Runnable.Run(ExecuteTransaction(), CR_NAME);

        public IEnumerator ExecuteTransaction()
        {
            Begin();
            foreach (var state in Enum.GetValues<State>())
            {
                if (GetState(state) is not { } step)
                    continue;
                var start = Clock.RealNow;
                step.Execute();
                while (!step.IsComplete && !(step.MayTimeout && Clock.RealNow > start + MAX_SECONDS))
                    yield return null;

                var timeout = !step.IsComplete;
                if (!timeout)
                    FinishState(state);
                if (timeout || !step.IsSuccessful)
                {
                    Result = timeout
                        ? new(itemToPurchase, state, RESPONSE_CODE_TIMEOUT, "Timeout")
                        : new(itemToPurchase, state, step.ResponseCode, step.ResponseMessage);
                    LogStateError(Result, timeout);
                    break;
                }
            }
            Result ??= new(itemToPurchase, State.Completed, 0, "", DisplayList);

            // The next purchase must start even if a listener throws an exception.
            try
            {
                AllStatesFinished();
                callback?.Invoke(Result);
            }
            finally
            {
                Instance.PurchaseFinished(this);
            }
        }

        /// <summary>Called when it's this purchase's turn.</summary>
        protected virtual void Begin()
        {
        }

        /// <summary>Returns null if this kind of purchase doesn't have the state.</summary>
        protected abstract ITransactionState? GetState(State state);

        protected virtual void FinishState(State state)
        {
        }

        /// <summary>Called before the caller is notified of the result.</summary>
        protected virtual void AllStatesFinished()
        {
        }

        protected virtual void LogStateError(Response errorResponse, bool timeout) => sm_log.Error(timeout
            ? $"Timeout waiting for {errorResponse.State} to finish for SKU {errorResponse.Sku}"
            : $"State {errorResponse.State} was not successful for SKU {errorResponse.Sku}: {errorResponse.ResponseMessage}");
    }

    /// <summary>A purchase that is paid for in the game's own currencies.</summary>
    public sealed class GameTransaction(Item item, int quantity, string? source, JObject? gameDetails, Action<Response>? callback)
        : Transaction(item, callback)
    {
        /// <summary>The calculator at the time of the player's decision. Another purchase of the same item may have replaced it since.</summary>
        private readonly Item.IBundlePriceCalculator? m_priceCalculator = item.CustomPriceCalculator;

        protected override void Begin() => ItemToPurchase.CustomPriceCalculator = m_priceCalculator;

        protected override ITransactionState? GetState(State state) => state switch
        {
            State.Store => new GameStoreState(ItemToPurchase, quantity),
            State.Creation => new CreateItemsState(ItemToPurchase, quantity, source, gameDetails, DisplayList),
            _ => null,
        };

        /// <summary>Doesn't log a player who can't pay, because that is no error.</summary>
        protected override void LogStateError(Response errorResponse, bool timeout)
        {
            if (errorResponse.State != State.Store)
                base.LogStateError(errorResponse, timeout);
        }

        protected override void AllStatesFinished()
        {
            // Purchasable is the total number per player, so the offer only disappears once the player has bought the last one.
            if (Result is not { ResponseCode: 0 } || ItemToPurchase is not { Offer: true, Purchasable: > 0 and var most }
                || MORV.Client.GameManager.Session.GetPurchaseCount(ItemToPurchase.Sku) < most)
                return;
            ItemToPurchase.Purchasable = 0;
            Catalog.Instance.RequestSave();
        }
    }

    /// <summary>Checks whether the player can pay, without taking anything yet.</summary>
    public sealed class GameStoreState(Item purchaseItem, int quantity) : ITransactionState
    {
        private const int CANT_PAY = 3;

        public bool IsComplete { get; private set; }
        public bool IsSuccessful => ResponseCode == 0;
        public bool MayTimeout => false;
        public int ResponseCode { get; private set; } = -1;
        public string ResponseMessage => "";

        public void Execute()
        {
            var canPay = quantity > 0 && MORV.Client.GameManager.Session.Exchange.GetCurrency(purchaseItem.CurrencyType) is { } currency
                && currency.Balance >= PricingInfo.Times(purchaseItem.GetCurrentSalePrice(), quantity);
            ResponseCode = canPay ? 0 : CANT_PAY;
            IsComplete = true;
        }
    }
}
