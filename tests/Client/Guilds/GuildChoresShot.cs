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
