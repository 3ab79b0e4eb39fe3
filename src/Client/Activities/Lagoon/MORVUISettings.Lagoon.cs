namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_lootLagoonCompletedUITID;
    [TemplateIDField(Required = true)] private readonly int m_lootLagoonGoblinRewardUITID;

    /// <summary>The effect that carries a defeated goblin's reward to the bar at the top.</summary>
    [TemplateIDField(Required = true)] private readonly int m_goblinSKUTravelEffectTID;

    /// <summary>The text for the new reward multiplier, with the placeholder "AMT".</summary>
    [TemplateIDField(Required = true)] private readonly int m_lootMultiplierFloatText;

    public int LootLagoonCompletedUITID => m_lootLagoonCompletedUITID;
    public int LootLagoonGoblinRewardUITID => m_lootLagoonGoblinRewardUITID;
    public int GoblinSKUTravelEffectTID => m_goblinSKUTravelEffectTID;
    public int LootMultiplierFloatText => m_lootMultiplierFloatText;
}
