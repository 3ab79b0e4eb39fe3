namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_buyMultipleUITID;
    [TemplateIDField(Required = true)] public int m_currencyInspectorUITID;
    [TemplateIDField(Required = true)] public int m_notEnoughCurrencyUITID;
    [TemplateIDField(Required = true)] public int m_notEnoughVipUITID;
    [TemplateIDField(Required = true)] public int m_resourcesUITID;
    [TemplateIDField(Required = true)] public int m_skuTravelEffectTID;

    /// <summary>The maximum number of pictures that fly for one reward.</summary>
    public int m_skuDefaulyMaxTravelEffects = 30;

    /// <summary>Seconds between two of these pictures.</summary>
    public float m_itemTravelEffectInterval = 0.5f;

    /// <summary>The requirements for showing the home button, where the bar's state includes it; 0 for none.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_homeButtonRequirementsTID;

    public ResourcesState m_homePhaseResourcesState = new();
    public ResourcesState m_boardPhaseResourcesState = new();
    public ResourcesState m_combatPhaseResourcesState = new();
}
