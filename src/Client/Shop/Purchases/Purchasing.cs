using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Store;

/// <summary>Buys bundles with the game's own currencies, one after another.</summary>
public sealed partial class Purchasing : Singleton<Purchasing>
{
    // Reasons why a purchase couldn't start or finish. The service's own codes are above 0.
    public const int RESPONSE_CODE_OFFLINE = -1;
    public const int RESPONSE_CODE_TIMEOUT = -2;
    public const int RESPONSE_CODE_INVALID_QUANTITY = -3;
    public const int RESPONSE_CODE_UNAVAILABLE = -4;

    /// <summary>The first one is running, the others are waiting.</summary>
    private readonly List<Transaction> m_pendingTransactions = [];

    public enum State { Validate, Store, Creation, Completed }

    public enum Result { Success, Failed }

    /// <summary>One step of a purchase.</summary>
    public interface ITransactionState
    {
        bool IsComplete { get; }
        bool IsSuccessful { get; }

        /// <summary>If false, there is no time limit for this step.</summary>
        bool MayTimeout { get; }

        int ResponseCode { get; }
        string ResponseMessage { get; }

        void Execute();
    }

    public static void Start() => _ = Instance;

    /// <summary>Also drops all purchases that are still waiting.</summary>
    public static void Stop()
    {
        if (HasInstance)
            DestroyInstance(Instance);
    }

    /// <param name="callback">
    /// Called once, unless another player logs in first. If the purchase is refused at the start, that happens before this method returns.
    /// </param>
    [PublicAPI]
    public static void Purchase(string sku, int quantity, Action<Response>? callback) => Purchase(sku, quantity, null, null, callback);

    /// <inheritdoc cref="Purchase(string, int, Action{Response})"/>
    public static void Purchase(string sku, int quantity, string? source, JObject? gameDetails, Action<Response>? callback) =>
        Purchase(Catalog.Instance.GetItem(sku), quantity, source, gameDetails, callback);

    /// <inheritdoc cref="Purchase(string, int, Action{Response})"/>
    [PublicAPI]
    public static void Purchase(Item? purchaseItem, int quantity, Action<Response>? callback) =>
        Purchase(purchaseItem, quantity, null, null, callback);

    /// <inheritdoc cref="Purchase(string, int, Action{Response})"/>
    /// <param name="source">Says in the ledger where the purchase came from.</param>
    public static void Purchase(Item? purchaseItem, int quantity, string? source, JObject? gameDetails, Action<Response>? callback)
    {
        if (purchaseItem is null)
            callback?.Invoke(new(purchaseItem, State.Validate, RESPONSE_CODE_UNAVAILABLE, "Item does not exist"));
        else
            Instance.StartPurchase(purchaseItem, quantity, source, gameDetails, callback);
    }

    /// <summary>Whether anything is being bought. It takes some frames until the service receives a request.</summary>
    public static bool IsUnderWay => HasInstance && Instance.m_pendingTransactions.Count > 0;

    /// <summary>Whether a purchase of this item is waiting for its turn or for the service.</summary>
    public static bool IsBuying(string sku) =>
        HasInstance && Instance.m_pendingTransactions.Exists(transaction => transaction.ItemToPurchase.Sku == sku && transaction.Result is null);

    public static Result EvaluatePurchase(Response? response) => response is { ResponseCode: 0 } ? Result.Success : Result.Failed;

    public void StartPurchase(Item item, int quantity, string? source, JObject? gameDetails, Action<Response>? callback)
    {
        (int Code, string Message)? refusal =
            !Catalog.IsOpen ? (RESPONSE_CODE_OFFLINE, "Store is not initialized yet")
            : quantity < 1 ? (RESPONSE_CODE_INVALID_QUANTITY, "Invalid quantity")
            : item.Available == Item.Availability.NotAvailable
                ? (RESPONSE_CODE_UNAVAILABLE, "Item is not available, may not be configured in vendor or has no more purchases allowed")
            : null;
        if (refusal is var (code, message))
            callback?.Invoke(new(item, State.Validate, code, message));
        else
            QueueTransaction(new GameTransaction(item, quantity, source, gameDetails, callback));
    }

    public void QueueTransaction(Transaction transaction)
    {
        m_pendingTransactions.Add(transaction);
        if (m_pendingTransactions.Count == 1)
            transaction.Start();
    }

    public void PurchaseFinished(Transaction transaction)
    {
        if (m_pendingTransactions.Remove(transaction) && m_pendingTransactions is [var next, ..])
            next.Start();
    }

    // The pending purchases were requested by a player who has logged out. The next player must not pay for them.
    protected override void OnCreateInstance() => ServiceManager.Instance.OnRequestsAbandoned += () =>
    {
        Runnable.Cancel(Transaction.CR_NAME);
        Runnable.Cancel(CreateItemsState.CR_NAME);
        m_pendingTransactions.Clear();
    };

    /// <param name="ResponseCode">0 if the purchase succeeded.</param>
    /// <param name="DisplayList">What the player has received, or null if the purchase failed.</param>
    public sealed record Response(
        Item? Item, State State, int ResponseCode, string ResponseMessage, IReadOnlyList<DisplayInfo>? DisplayList = null)
    {
        /// <param name="sku">If there is no such item, the response is about none.</param>
        public Response(string sku, State state, int responseCode, string responseMessage, IReadOnlyList<DisplayInfo>? displayList = null)
            : this(Catalog.Instance.GetItem(sku), state, responseCode, responseMessage, displayList)
        {
        }

        public string Sku => Item?.Sku ?? "";

        public override string ToString() => $"Response::ctor sku-{Sku} state-{State} resp-{ResponseCode} rmsg-{ResponseMessage}";
    }
}
