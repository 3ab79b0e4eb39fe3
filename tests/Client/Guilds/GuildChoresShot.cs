namespace MORV.Tests;

/// <summary>One to collect, one collected, the rest under way.</summary>
internal sealed class GuildChoresShot : IShot
{
    public void Show(GameRig game)
    {
        GuildManagerTests.Found(game);
        game.Arrange(call =>
        {
            var system = call.Session.GoalSystem;
            var chores = new GoalKeeper(call.Changes).RegisteredGoals(GoalSettings.GoalType.Guild);
            system.UpdateGoalProgress(chores[0], chores[0].Target);
            system.UpdateGoalProgress(chores[1], chores[1].Target);
            system.MarkGoalCollected(chores[1]);
            system.UpdateGoalProgress(chores[^1], chores[^1].Target / 2);
        });
        game.Enter(new HomePhase());
        GoalsUI.OpenUI(MORVUISettings.Instance.m_guildGoalsUITID, GoalSettings.GoalType.Guild);
        game.App.Run(1);
    }
}

/// <summary>Founded tonight: stair and tent still lie on the ground.</summary>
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
