namespace MORV.Tests;

internal sealed class GuildChoresShot : IShot
{
    public void Show(GameRig game)
    {
        GuildManagerTests.Found(game);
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
