using static MORV.Shared.GoalSettings;

namespace MORV.Client;

/// <summary>A goal as a place where things can be found. The location data is the kind of goal, such as "Daily".</summary>
internal sealed class GoalFindLocation(MORVGoalTemplate rule) : HubFindLocation<MORVGoalTemplate>(rule)
{
    private MORVGoalInstance? Registered =>
        MORVGoalManager.Instance.RegisteredGoals.OfType<MORVGoalInstance>().FirstOrDefault(goal => goal.TemplateID == Rule.TID);

    public override int GetFindUISprite(string? locationData, FindLocationTypes locationType) => Rule.IconTID;

    public override LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        Enum.TryParse<GoalType>(locationData, out var type) ? Session.GoalSettings.GetCategoryInfo(type)?.Name : null;

    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) =>
        Registered is { } goal && goal.IsAvailable(Session) && goal.CanGoToProgressLocation();

    public override LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType) =>
        Registered?.Type == GoalType.Guild && !Session.GuildSettings.GuildsUnlocked(Session) ? Session.LocSettings.GuildsLockedText
        : LobbyPhase.HomePhaseUnlocked() ? null
        : new("FIND_NOT_YET");

    protected override HomePhaseDestinationInfo? DestinationOf(string? locationData) => Registered?.Type switch
    {
        GoalType.Daily => new(HomePhase.Destination.DailyGoals, Rule.TID),
        GoalType.Weekly => new(HomePhase.Destination.WeeklyGoals, Rule.TID),
        GoalType.Monthly => new(HomePhase.Destination.MonthlyGoals, Rule.TID),
        GoalType.Playtime => new(HomePhase.Destination.PlaytimeGoals, Rule.TID),
        GoalType.Guild => new(HomePhase.Destination.GuildGoals, Rule.TID),
        _ => null,
    };
}
