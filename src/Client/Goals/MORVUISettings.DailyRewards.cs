namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_dailyRewardsNewPlayerUITID;
    [TemplateIDField(Required = true)] private readonly int m_dailyRewards30DayUITID;
    private readonly ResourcesState m_dailyRewardsResourcesState = new();

    public int DailyRewardsNewPlayerUITID => m_dailyRewardsNewPlayerUITID;
    public int DailyRewards30DayUITID => m_dailyRewards30DayUITID;
    public ResourcesState DailyRewardsResourcesState => m_dailyRewardsResourcesState;
}
