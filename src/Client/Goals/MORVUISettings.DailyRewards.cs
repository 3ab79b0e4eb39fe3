namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_dailyRewardsNewPlayerUITID;
    [TemplateIDField(Required = true)] public int m_dailyRewards30DayUITID;
    public ResourcesState m_dailyRewardsResourcesState = new();
}
