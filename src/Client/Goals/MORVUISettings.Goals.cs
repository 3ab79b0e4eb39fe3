namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField(Required = true)] private readonly int m_rewardsUITID;
    [TemplateIDField(Required = true)] private readonly int m_pvpRewardsUITID;
    [TemplateIDField(Required = true)] private readonly int m_expertsEdgeRewardsUITID;
    [TemplateIDField(Required = true)] private readonly int m_treasureThiefRewardsUITID;
    [TemplateIDField(Required = true)] private readonly int m_guildGiftRewardsUITID;
    [TemplateIDField(Required = true)] private readonly int m_storageHowItWorksUITID;

    // For the tournaments of each host.
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRewardUITID_Beast;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRewardUITID_Dwarf;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRewardUITID_Elf;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRewardUITID_Human;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRewardUITID_Orc;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRewardUITID_Saurian;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRewardUITID_Wild;
    [TemplateIDField(Required = true)] private readonly int m_pvpTournamentRewardUITID_SeasonEnd;

    [TemplateIDField(Required = true)] private readonly int m_dailyGoalsUITID;
    [TemplateIDField(Required = true)] private readonly int m_guidingGoalsUITID;
    [TemplateIDField(Required = true)] private readonly int m_guidingGoalsInspectorUITID;
    [TemplateIDField(Required = true)] private readonly int m_playtimeGoalsUITID;
    [TemplateIDField(Required = true)] private readonly int m_goalToastUITID;

    /// <summary>For the goals that the members of a guild share.</summary>
    [TemplateIDField(Required = true)] private readonly int m_guildGoalsUITID;

    private readonly ResourcesState m_goalsResourcesState = new();

    /// <summary>The entry for goal rewards that don't have one of their own.</summary>
    [TemplateIDField(Required = true)] private readonly int m_goalRewardEntryTID;

    public int RewardsUITID => m_rewardsUITID;
    public int PvPRewardsUITID => m_pvpRewardsUITID;
    public int ExpertsEdgeRewardsUITID => m_expertsEdgeRewardsUITID;
    public int TreasureThiefRewardsUITID => m_treasureThiefRewardsUITID;
    public int GuildGiftRewardsUITID => m_guildGiftRewardsUITID;
    public int StorageHowItWorksUITID => m_storageHowItWorksUITID;
    public int PvPTournamentRewardUITID_Beast => m_pvpTournamentRewardUITID_Beast;
    public int PvPTournamentRewardUITID_Dwarf => m_pvpTournamentRewardUITID_Dwarf;
    public int PvPTournamentRewardUITID_Elf => m_pvpTournamentRewardUITID_Elf;
    public int PvPTournamentRewardUITID_Human => m_pvpTournamentRewardUITID_Human;
    public int PvPTournamentRewardUITID_Orc => m_pvpTournamentRewardUITID_Orc;
    public int PvPTournamentRewardUITID_Saurian => m_pvpTournamentRewardUITID_Saurian;
    public int PvPTournamentRewardUITID_Wild => m_pvpTournamentRewardUITID_Wild;
    public int PvPTournamentRewardUITID_SeasonEnd => m_pvpTournamentRewardUITID_SeasonEnd;
    public int DailyGoalsUITID => m_dailyGoalsUITID;
    public int GuidingGoalsUITID => m_guidingGoalsUITID;
    public int GuidingGoalsInspectorUITID => m_guidingGoalsInspectorUITID;
    public int PlaytimeGoalsUITID => m_playtimeGoalsUITID;
    public int GoalToastUITID => m_goalToastUITID;
    public int GuildGoalsUITID => m_guildGoalsUITID;
    public ResourcesState GoalsResourcesState => m_goalsResourcesState;
    public int GoalRewardEntryTID => m_goalRewardEntryTID;
}
