using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>A goal, as a place where things are found. The location data is its kind, as "Daily".</summary>
internal sealed class GoalFindLocation(MORVGoalTemplate it) : HubFindLocation<MORVGoalTemplate>(it)
{
    private MORVGoalInstance? Registered =>
        MORVGoalManager.Instance.RegisteredGoals.OfType<MORVGoalInstance>().FirstOrDefault(goal => goal.TemplateID == It.TID);

    public override int GetFindUISprite(string? locationData, FindLocationTypes locationType) => It.IconTID;

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        Enum.TryParse<GoalType>(locationData, out var type) ? Session.GoalSettings.GetCategoryInfo(type)?.Name : null;

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) =>
        Registered is { } goal && goal.IsAvailable(Session) && DestinationOf(locationData) is not null;

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Registered?.Type == GoalType.Guild && !Session.GuildSettings.GuildsUnlocked(Session) ? Session.LocSettings.m_guildsLockedText
        : RequirementsHelper.TestRequirement(FindSettings.Instance.m_goalRequirementsTID, new(Session)) ? null
        : new("FIND_NOT_YET");

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => Registered?.Type switch
    {
        GoalType.Daily => new(HomePhase.Destination.DailyGoals, It.TID),
        GoalType.Weekly => new(HomePhase.Destination.WeeklyGoals, It.TID),
        GoalType.Monthly => new(HomePhase.Destination.MonthlyGoals, It.TID),
        GoalType.Playtime => new(HomePhase.Destination.PlaytimeGoals, It.TID),
        GoalType.Guild => new(HomePhase.Destination.GuildGoals, It.TID),
        _ => null,
    };
}
