namespace MORV.Shared;

/// <summary>Requests the items that the player can choose from in customizable offer bundles.</summary>
public sealed class BuildOfferBundleListRequest : VadivEdaRequest
{
    public int[]? m_offerBundleIDList;

    public override string EndPoint => "BuildOfferBundleList";

    public override bool IsValid => base.IsValid && m_offerBundleIDList is [_, ..] && !m_offerBundleIDList.Any(tid.IsNull);
}

public sealed class BuildOfferBundleListResponse : VadivEdaResponse
{
    /// <summary>The choices for each slot, by bundle id.</summary>
    private Dictionary<int, List<Slot>> m_offerBundles = [];

    public BuildOfferBundleListResponse()
    {
    }

    public BuildOfferBundleListResponse(VadivEdaServiceErrorCode errorCode) : base(errorCode)
    {
    }

    public BuildOfferBundleListResponse(Dictionary<int, List<Slot>> offerBundles) => m_offerBundles = offerBundles;

    public IReadOnlyDictionary<int, List<Slot>> OfferBundles => m_offerBundles;

    public sealed class Slot
    {
        private List<string>? m_bundleSKUs = [];

        public Slot()
        {
        }

        public Slot(IEnumerable<string>? bundleSKUs) => m_bundleSKUs = bundleSKUs?.ToList();

        public IReadOnlyList<string>? BundleSKUs => m_bundleSKUs;
    }
}
