namespace MORV.Tests;

public sealed class FirstRoadTests : IDisposable
{
    private const string OPTIONS = "ResourcesUI/player", COLLECT = "CombatSummaryUI/m_back", CHAT = "HomeUI/chat", PURSE = "ResourcesUI", LINE = "is anybody awake";
    private const string WARE = "ShopUI/m_gridLayoutInfo/m_buttonAnchor", RIVAL = "PvPUI/opponent1/m_fight", CHAT_LINE = "GuildChatUI/m_chatInputField";
    private const string GIFT = "DailyRewardsNewUserUI/m_back";

    private readonly VirtualScreen m_screen = new();
    private readonly DirectoryInfo m_data = Directory.CreateTempSubdirectory();

    [Fact]
    public void Everything_that_a_player_has_rolled_fought_bought_and_said_is_kept_after_a_restart()
    {
        List<string> purse, quest;
        using (var game = new RunningGame(m_screen, m_data.FullName))
        {
            var firstQuest = ToTheBoard(game);
            game.Shot("1-first-light");
            var firstPurse = game.SettledTexts(PURSE);
            game.Press("space");
            WinTheFirstFight(game);

            // The player can't leave as long as a lesson asks for the next throw.
            game.PlayUntil(Reflexes.THROW);
            do
            {
                game.SettledTexts("m_storyGoal");
                game.Press("space");
                game.PlayUntil(Reflexes.THROW);
            }
            while (game.Look().Control(OPTIONS) is null);
            purse = game.SettledTexts(PURSE);
            quest = game.SettledTexts("m_storyGoal");
            game.Shot("4-board");
            Assert.NotEqual(firstPurse, purse);
            Assert.NotEqual(firstQuest, quest);
            Quit(game);
        }

        string points;
        using (var game = StartAgain("TitleUI/m_start"))
        {
            Assert.Equal(quest, ToTheBoard(game));
            Assert.Equal(purse, game.SettledTexts(PURSE));
            game.Shot("5-again");

            SetForward(game);
            Buy(game);
            points = FightInTheLeague(game);
            SayInTheGuild(game, LINE);
            // Otherwise today's gift would greet the player at the next start, and change the balances.
            game.GoTo(GIFT, "HomeUI/daily");
            purse = ToTheHub(game);
            game.Shot("9-hub");
            Quit(game);
        }

        using var last = StartAgain("HomeUI/play");
        Assert.Equal(purse, ToTheHub(last));
        OpenLeague(last);
        Assert.Equal(points, Points(last));
        last.GoTo(CHAT_LINE, CHAT);
        last.WaitForText("GuildChatUI", LINE);
        last.Shot("10-kept");
        last.Look();
    }

    public void Dispose()
    {
        m_screen.Dispose();
        m_data.Delete(recursive: true);
    }

    /// <summary>Restarts the game with a faster clock. Only the first evening is played at a player's speed.</summary>
    /// <param name="first">The control that can be clicked once the game has started.</param>
    private RunningGame StartAgain(string first)
    {
        var game = new RunningGame(m_screen, m_data.FullName, "--developer");
        game.PlayUntil(first);
        game.Console("SetTimeScale 4");
        return game;
    }

    /// <returns>The texts in the quest's panel.</returns>
    private static List<string> ToTheBoard(RunningGame game)
    {
        game.Click("TitleUI/m_start");
        game.PlayUntil(Reflexes.THROW);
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

    /// <summary>Gives the player a week's progress and a guild, and goes to the hub.</summary>
    private static void SetForward(RunningGame game)
    {
        game.Console("SkipFTUE");
        game.Console("ServiceCompleteTutorial whole-hub"); // opens the shop, although the Post Road isn't finished
        game.Console("CompleteBoard low-tide");
        game.Console("CompleteBoard the-kiln-hills");
        game.Console("SetOverrideState a-week-in");
        game.Console("CreateGuild \"The Last Teapot\"");
        game.Console("Home");
    }

    /// <summary>Goes to the hub, and closes everything that greets the player there.</summary>
    /// <returns>The player's balances.</returns>
    private static List<string> ToTheHub(RunningGame game)
    {
        while (true)
        {
            game.PlayUntil(CHAT);
            var purse = game.SettledTexts(PURSE);
            if (game.Look().Control(CHAT) is not null)
                return purse;
        }
    }

    private static void Buy(RunningGame game)
    {
        var before = ToTheHub(game);
        game.GoTo(WARE, "HomeUI/shop");
        game.Click(WARE);
        game.WaitFor("RewardsUI/m_back");
        game.Shot("6-bought");
        Assert.NotEqual(before, ToTheHub(game));
    }

    /// <returns>The player's points afterwards.</returns>
    private static string FightInTheLeague(RunningGame game)
    {
        OpenLeague(game);
        var before = Points(game);
        game.Click(RIVAL);
        game.ClickUntil("CharacterSelectionUI/m_fight", "CharacterSelectionUI/rail/maud-lanternhand", "CharacterSelectionUI/place-0");
        game.Click("CharacterSelectionUI/m_fight");
        game.WaitFor(Reflexes.AUTO_PLAY);
        game.Console("WinCombat"); // the first fight was fought to its end
        game.WaitFor(COLLECT);
        game.Shot("7-league");
        game.Click(COLLECT);
        game.Click("RewardsUI/m_back");
        OpenLeague(game);
        var after = Points(game);
        Assert.NotEqual(before, after);
        return after;
    }

    private static void OpenLeague(RunningGame game) => game.GoTo(RIVAL, "HomeUI/m_league/m_button");

    private static string Points(RunningGame game) => Assert.Single(game.SettledTexts("m_rankPointsText"));

    private static void SayInTheGuild(RunningGame game, string line)
    {
        game.GoTo(CHAT_LINE, CHAT);
        game.Click(CHAT_LINE);
        game.Type(line);
        game.Press("Return");
        game.WaitForText("GuildChatUI", line);
        game.Shot("8-chat");
    }

    private static void Quit(RunningGame game)
    {
        game.Click(OPTIONS);
        game.Click("OptionsUI/quit");
        game.AwaitEnd();
    }
}
