namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] public int m_rewardsUITID;
    [TemplateIDField(Required = true)] public int m_pvpRewardsUITID;
    [TemplateIDField(Required = true)] public int m_expertsEdgeRewardsUITID;
    [TemplateIDField(Required = true)] public int m_treasureThiefRewardsUITID;
    [TemplateIDField(Required = true)] public int m_guildGiftRewardsUITID;
    [TemplateIDField(Required = true)] public int m_storageHowItWorksUITID;

    // For the tournaments of each host.
    [TemplateIDField(Required = true)] public int m_pvpTournamentRewardUITID_Beast;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRewardUITID_Dwarf;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRewardUITID_Elf;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRewardUITID_Human;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRewardUITID_Orc;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRewardUITID_Saurian;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRewardUITID_Wild;
    [TemplateIDField(Required = true)] public int m_pvpTournamentRewardUITID_SeasonEnd;

    [TemplateIDField(Required = true)] public int m_dailyGoalsUITID;
    [TemplateIDField(Required = true)] public int m_guidingGoalsUITID;
    [TemplateIDField(Required = true)] public int m_guidingGoalsInspectorUITID;
    [TemplateIDField(Required = true)] public int m_playtimeGoalsUITID;
    [TemplateIDField(Required = true)] public int m_goalToastUITID;

    /// <summary>For the goals that the members of a guild share.</summary>
    [TemplateIDField(Required = true)] public int m_guildGoalsUITID;

    public ResourcesState m_goalsResourcesState = new();

    /// <summary>The entry for goal rewards that don't have one of their own.</summary>
    [TemplateIDField(Required = true)] public int m_goalRewardEntryTID;
}
