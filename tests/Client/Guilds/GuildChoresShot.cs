namespace MORV.Tests;

/// <summary>One chore can be collected, one has been, and the others are in progress.</summary>
internal sealed class GuildChoresShot : IShot
{
    public void Show(GameRig game)
    {
        GuildManagerTests.Found(game);
        game.Arrange(call =>
        {
            var system = call.Session.GoalSystem;
            var chores = new GoalUpdater(call.Changes).RegisteredGoals(GoalSettings.GoalType.Guild);
            system.UpdateGoalProgress(chores[0], chores[0].Target);
            system.UpdateGoalProgress(chores[1], chores[1].Target);
            system.MarkGoalCollected(chores[1]);
            system.UpdateGoalProgress(chores[^1], chores[^1].Target / 2);
        });
        game.Enter(new HomePhase());
        GoalsUI.OpenUI(MORVUISettings.Instance.GuildGoalsUITID, GoalSettings.GoalType.Guild);
        game.App.Run(1);
    }
}

/// <summary>A guild that was founded tonight, so its stair and tent aren't built yet.</summary>
internal sealed class GuildFoundedShot : IShot
{
    public void Show(GameRig game)
    {
        GuildManagerTests.Found(game);
        game.Enter(new HomePhase());
        game.Click("HomeUI/guild");
        game.App.Run(1);
    }
}
