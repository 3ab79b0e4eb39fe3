namespace MORV.Shared;

/// <summary>Refills a regenerating currency completely. It is displayed and animated like that currency.</summary>
[DataSheetObject(AllFields = true)]
public sealed class RefillRegeneratingCurrencyCreator : NullCreator, IHasDescriptors, IHasMORVItemDefinition, ITravelableSKU
{
    private readonly string m_currency = "";
    [TemplateIDField(typeof(DescriptorTemplate))] private readonly List<int> m_descriptorTIDs = [];

    public string RefillCurrency => m_currency;
    public IReadOnlyList<int> DescriptorTIDs => m_descriptorTIDs;

    public MORVItemDefinitionTemplate? GetItemDefinition(AssetLoader loader) =>
        loader.LoadAsset<ItemFactory>(ItemFactory.ROOT_TID)?.Indexed(loader).GetCreator<IHasMORVItemDefinition>(m_currency)
            ?.GetItemDefinition(loader);

    public override IReadOnlyList<DisplayInfo> CreateDisplayInfo(GameSession session, int quantity) =>
        session.ItemFactory.GetCreator(m_currency)?.CreateDisplayInfo(session, quantity) ?? [];

    public override void Grant(GrantContext context, int amount)
    {
        if (context.Session.GetCurrencyTemplate(m_currency) is RegeneratingCurrencyTemplate template)
            context.Grant(m_currency, template.GetCapacity(context.Session) - context.Session.GetBalance(m_currency));
    }

    public bool NotifiesCurrencyActions(GameSession session) => Refilled(session)?.NotifiesCurrencyActions(session) ?? false;

    public bool UsesCurrencyTravelTarget(GameSession session) => Refilled(session)?.UsesCurrencyTravelTarget(session) ?? false;

    public void CacheExtraVisuals(
        GameSession session, MORVDisplayInfo displayInfo, int effectCount, Action<MORVDisplayInfo, int> prefill) =>
        Refilled(session)?.CacheExtraVisuals(session, displayInfo, effectCount, prefill);

    public IReadOnlyList<DisplayInfo> CreateDisplayInfoForTravelEffect(GameSession session, int amount) =>
        Refilled(session)?.CreateDisplayInfoForTravelEffect(session, amount) ?? [];

    public bool EffectCreatesSubEntry(GameSession session) => Refilled(session)?.EffectCreatesSubEntry(session) ?? false;

    public int GetMaxEffectCount(GameSession session, int skuAmount, int usualMax) =>
        Refilled(session)?.GetMaxEffectCount(session, skuAmount, usualMax) ?? skuAmount;

    public int GetOverrideTravelEffectTID(GameSession session) => Refilled(session)?.GetOverrideTravelEffectTID(session) ?? 0;

    public override void Check(ContentReport report)
    {
        base.Check(report);
        ItemFactory.CheckSKU<MORVCurrencyCreator>(report, this, nameof(m_currency), m_currency);
    }

    private ITravelableSKU? Refilled(GameSession session) => session.ItemFactory.GetCreator<ITravelableSKU>(m_currency);
}
