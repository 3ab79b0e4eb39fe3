namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_lootLagoonCompletedUITID;
    [TemplateIDField(Required = true)] public int m_lootLagoonGoblinRewardUITID;

    /// <summary>Carries a fallen goblin's goods to the bar.</summary>
    [TemplateIDField(Required = true)] public int m_goblinSKUTravelEffectTID;

    /// <summary>By how much the goods are worth more, in the gap AMT.</summary>
    [TemplateIDField(Required = true)] public int m_lootMultiplierFloatText;
}
