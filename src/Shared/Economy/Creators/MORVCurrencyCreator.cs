using Platform.Accounting;

namespace MORV.Shared;

/// <summary>The creator of a currency with a template, which has a name, a picture and rules.</summary>
public class MORVCurrencyCreator : CurrencyCreator, IHasDescriptors, IHasMORVItemDefinition, ITravelableSKU
{
    [TemplateIDField(typeof(CurrencyTemplate), Required = true)] public int m_currencyTemplateTID;
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_descriptorTIDs = [];

    public int TemplateTID => m_currencyTemplateTID;
    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;

    /// <summary>Whether the currency is a hero's shards.</summary>
    public bool IsShared(GameSession session) => m_descriptorTIDs.Contains(session.GameSettings.ShardDescriptorTID);

    public CurrencyTemplate? GetTemplate(AssetLoader loader) => loader.LoadAsset<CurrencyTemplate>(m_currencyTemplateTID);

    public MORVItemDefinitionTemplate? GetItemDefinition(AssetLoader loader) => GetTemplate(loader);

    public override Currency CreateCurrency(Exchange exchange) =>
        GetTemplate(exchange.Session.Loader) is RegeneratingCurrencyTemplate template
            ? new RegeneratingCurrency(exchange, this, template)
            : base.CreateCurrency(exchange);

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        Show(GetTemplate(session.Loader), quantity);

    public bool NotifiesCurrencyActions(GameSession session) => true;

    public bool UsesCurrencyTravelTarget(GameSession session) => !IsShared(session);

    public bool EffectCreatesSubEntry(GameSession session) => IsShared(session);

    public int GetMaxEffectCount(GameSession session, int skuAmount, int usualMax) =>
        GetTemplate(session.Loader)?.GetTravelCount(skuAmount) ?? skuAmount;

    public int GetOverrideTravelEffectTID(GameSession session) => GetTemplate(session.Loader)?.TravelEffectTID ?? 0;
}
