namespace MORV.Tests;

public sealed class FirstRoadTests : IDisposable
{
    private const string COLLECT = "CombatSummaryUI/m_back";

    private readonly VirtualScreen m_screen = new();
    private readonly DirectoryInfo m_data = Directory.CreateTempSubdirectory();

    [Fact]
    public void A_new_player_throws_fights_quits_and_finds_everything_kept()
    {
        List<string> purse, quest;
        using (var game = new RunningGame(m_screen, m_data.FullName))
        {
            var firstQuest = ToTheBoard(game);
            var firstPurse = game.SettledTexts("ResourcesUI");
            game.Press("space");
            WinTheFirstFight(game);

            // The second throw leads to a gate, before which nobody is taught anything.
            game.PlayUntil(Reflexes.THROW);
            game.SettledTexts("m_storyGoal");
            game.Press("space");
            game.PlayUntil(Reflexes.THROW);
            (purse, quest) = (game.SettledTexts("ResourcesUI"), game.SettledTexts("m_storyGoal"));
            game.Shot("4-board");
            Assert.NotEqual(firstPurse, purse);
            Assert.NotEqual(firstQuest, quest);

            game.Click("ResourcesUI/options");
            game.Click("OptionsUI/quit");
            game.AwaitEnd();
        }

        using var again = new RunningGame(m_screen, m_data.FullName);
        Assert.Equal(quest, ToTheBoard(again));
        Assert.Equal(purse, again.SettledTexts("ResourcesUI"));
        again.Shot("5-again");
        again.Look();
    }

    public void Dispose()
    {
        m_screen.Dispose();
        m_data.Delete(recursive: true);
    }

    /// <returns>What the quest's panel says.</returns>
    private static List<string> ToTheBoard(RunningGame game)
    {
        game.Click("TitleUI/m_start");
        game.PlayUntil(Reflexes.THROW);
        game.Shot("1-first-light");
        return game.SettledTexts("m_storyGoal");
    }

    private static void WinTheFirstFight(RunningGame game)
    {
        game.PlayUntil(Reflexes.AUTO_PLAY);
        game.Shot("2-battle");
        game.Click(Reflexes.SPEED);
        game.Click(Reflexes.SPEED);
        game.Click(Reflexes.AUTO_PLAY);
        Assert.Contains("Victory", game.WaitFor(COLLECT).Texts("CombatSummaryUI"));
        game.Shot("3-victory");
    }
}
