namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_buyMultipleUITID;
    [TemplateIDField(Required = true)] private readonly int m_currencyInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_notEnoughCurrencyUITID;
    [TemplateIDField(Required = true)] private readonly int m_notEnoughVipUITID;
    [TemplateIDField(Required = true)] private readonly int m_resourcesUITID;
    [TemplateIDField(Required = true)] private readonly int m_skuTravelEffectTID;

    /// <summary>The maximum number of pictures that fly for one reward.</summary>
    private readonly int m_skuDefaulyMaxTravelEffects = 30;

    /// <summary>Seconds between two of these pictures.</summary>
    private readonly float m_itemTravelEffectInterval = 0.5f;

    /// <summary>The requirements for showing the home button, where the bar's state includes it; 0 for none.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_homeButtonRequirementsTID;

    private readonly ResourcesState m_homePhaseResourcesState = new();
    private readonly ResourcesState m_boardPhaseResourcesState = new();
    private readonly ResourcesState m_combatPhaseResourcesState = new();

    public int BuyMultipleUITID => m_buyMultipleUITID;
    public int CurrencyInspectorUITID => m_currencyInspectorUITID;
    public int NotEnoughCurrencyUITID => m_notEnoughCurrencyUITID;
    public int NotEnoughVipUITID => m_notEnoughVipUITID;
    public int ResourcesUITID => m_resourcesUITID;
    public int SKUTravelEffectTID => m_skuTravelEffectTID;
    public int SKUDefaulyMaxTravelEffects => m_skuDefaulyMaxTravelEffects;
    public float ItemTravelEffectInterval => m_itemTravelEffectInterval;
    public int HomeButtonRequirementsTID => m_homeButtonRequirementsTID;
    public ResourcesState HomePhaseResourcesState => m_homePhaseResourcesState;
    public ResourcesState BoardPhaseResourcesState => m_boardPhaseResourcesState;
    public ResourcesState CombatPhaseResourcesState => m_combatPhaseResourcesState;
}
