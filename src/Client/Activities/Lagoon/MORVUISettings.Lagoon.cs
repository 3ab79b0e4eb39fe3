namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_lootLagoonCompletedUITID;
    [TemplateIDField(Required = true)] public int m_lootLagoonGoblinRewardUITID;

    /// <summary>The effect that carries a defeated goblin's reward to the bar at the top.</summary>
    [TemplateIDField(Required = true)] public int m_goblinSKUTravelEffectTID;

    /// <summary>The text for the new reward multiplier, with the placeholder "AMT".</summary>
    [TemplateIDField(Required = true)] public int m_lootMultiplierFloatText;
}
