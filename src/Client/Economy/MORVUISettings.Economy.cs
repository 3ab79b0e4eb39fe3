namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_buyMultipleUITID;
    [TemplateIDField(Required = true)] public int m_currencyInspectorUITID;
    [TemplateIDField(Required = true)] public int m_notEnoughCurrencyUITID;
    [TemplateIDField(Required = true)] public int m_notEnoughVipUITID;
    [TemplateIDField(Required = true)] public int m_resourcesUITID;
    [TemplateIDField(Required = true)] public int m_skuTravelEffectTID;

    /// <summary>The most pictures that fly for one reward.</summary>
    public int m_skuDefaulyMaxTravelEffects = 30;

    /// <summary>Seconds between two of them.</summary>
    public float m_itemTravelEffectInterval = 0.5f;

    /// <summary>Whether the bar offers the way home where its state asks for it. 0: always.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_homeButtonRequirementsTID;

    public ResourcesState m_homePhaseResourcesState = new();
    public ResourcesState m_boardPhaseResourcesState = new();
    public ResourcesState m_combatPhaseResourcesState = new();
}
