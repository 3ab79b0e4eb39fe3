using MORV.Client;
using Platform.Accounting;

namespace Platform.Marketing;

/// <summary>Creates and holds the marketing services of this device.</summary>
public class MarketingDispatcher : MonoSingleton<MarketingDispatcher>
{
    public const string SUBSYSTEM = "MKTG";

    protected static readonly LogSubSystem LOG = LogSubSystem.Create(SUBSYSTEM);

    [FromLayout] private readonly List<string> m_disabledServiceNames = [];

    /// <summary>Replaces any reward that an ad network names. If null, the networks decide.</summary>
    [FromLayout] private readonly SKUAmount? m_adReward;

    /// <summary>The services by the names of their classes.</summary>
    private readonly OrderedDictionary<string, IMarketingService> m_services = [];

    /// <param name="source">The network's id, which is recorded in the ledger.</param>
    public delegate void RewardHandler(string productID, int quantity, string source);

    /// <summary>The name of the list of service classes.</summary>
    public static string ReflectionFileName => "MarketingInterfaceTypes";

    public SKUAmount? AdReward => m_adReward;

    public static bool IsMarketingInterface(Type type) =>
        type is { IsAbstract: false, ContainsGenericParameters: false } && type.IsAssignableTo(typeof(IMarketingService));

    /// <returns>Null if this device has no such service.</returns>
    public T? GetMarketingService<T>() where T : class, IMarketingService => m_services.GetValueOrDefault(typeof(T).Name) as T;

    /// <summary>Grants a reward that was decided on by an ad network, not by the game's own service.</summary>
    public virtual void HandleRewardFromAdNetwork(string productID, int quantity, string source)
    {
        var factory = Session.ItemFactory;
        var (creator, amount) = factory.GetCreator(m_adReward?.ID) is { } always
            ? (always, m_adReward!.Amount)
            : (factory.GetCreator(productID), quantity);
        creator?.CreateItemViaService(null, new()
        {
            Quantity = amount,
            TransRefNum = PurchaseInfo.CreateNewTransactionRefNum(),
            Reason = LedgerReason.Reward,
            Source = source,
        });
    }

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        foreach (var type in ReflectionFile.LoadTypes(ReflectionFileName, IsMarketingInterface))
        {
            if (m_services.ContainsKey(type.Name) || m_disabledServiceNames.Contains(type.Name))
                continue;
            var service = (IMarketingService)Activator.CreateInstance(type)!;
            if (!service.Initialize())
                continue;
            if (service is IAdNetwork network)
                network.GrantReward = HandleRewardFromAdNetwork;
            service.OnCreated();
            m_services[type.Name] = service;
        }
    }

    protected override void OnDeactivated()
    {
        foreach (var service in m_services.Values)
            service.OnDeactivated();
    }

    protected override void OnDestroyed()
    {
        foreach (var service in m_services.Values)
            service.OnDestroyed();
        base.OnDestroyed();
    }
}
