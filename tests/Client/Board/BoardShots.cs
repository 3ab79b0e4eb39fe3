namespace MORV.Tests;

internal sealed class BoardShot : IShot
{
    /// <summary>Starts at the last step of the first board, where every kind of tile is present and the boss stands at his gate.</summary>
    public static BoardPlayer Late(GameRig game, int tile) =>
        new(game, board =>
        {
            board.m_storyStepIndex = 5;
            board.m_playerTileIndex = tile;
        });

    public void Show(GameRig game) => Late(game, 18).Continue();
}

/// <summary>The tiles of a new board are falling into place.</summary>
internal sealed class BoardLaidShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game, board: "the-post-road");
        game.RunUntil(() => player.Game.CurrentBoardInstance.IsBoardLayoutChanging);
        game.App.Run(1.2f);
    }
}

internal sealed class BoardMovingShot : IShot
{
    public void Show(GameRig game)
    {
        var player = BoardShot.Late(game, 0);
        player.Throw(6);
        game.RunUntil(() => player.Game.Visual!.Token!.IsMoving);
        game.App.Run(0.4f);
    }
}

internal sealed class BoardFightShot : IShot
{
    public void Show(GameRig game)
    {
        var player = BoardShot.Late(game, 14);
        player.Throw(5);
        player.Continue();
    }
}

internal sealed class BoardQuestShot : IShot
{
    public void Show(GameRig game) => new BoardPlayer(game).Await<StoryGoalInfoUI>();
}

/// <summary>The completed quest has ended a side quest early.</summary>
internal sealed class BoardQuestDoneShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game, board => board.m_storyStepIndex = 3);
        player.Continue();
        StoryGoalInfoUI.OpenUI(player.Game, player.Game.CurrentBoardInstance.CurrentGoalInstance!, StoryGoalInfoUI.InfoType.Complete);
        game.App.Run(1);
    }
}

internal sealed class BoardMeetingShot : IShot
{
    public void Show(GameRig game)
    {
        var player = BoardShot.Late(game, 4);
        player.Throw(1);
        player.Await<AdventureCardUI>();
    }
}

internal sealed class BoardPageShot : IShot
{
    public void Show(GameRig game)
    {
        var player = BoardShot.Late(game, 11);
        player.Throw(1);
        player.Await<JournalCardUI>();
        UiDriver.Click("JournalCardUI/m_descriptionText");
    }
}

internal sealed class BoardOnlookersShot : IShot
{
    public void Show(GameRig game) => new BoardPlayer(game, board => board.m_dynamicStates[0].m_index = 3, "the-kiln-hills").Continue();
}

internal sealed class BoardFindShot : IShot
{
    public void Show(GameRig game)
    {
        var player = BoardShot.Late(game, 13);
        player.Throw(1);
        player.Await<TreasureCardUI>();
        game.App.Run(1);
    }
}

internal sealed class BoardDrawerShot : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call => call.Session.BoardSaveData.SetStashXP(99));
        var player = new BoardPlayer(game);
        player.Throw(1);
        player.Await<StashUI>();
        UiDriver.Press(Key.Space);
        game.App.Run(4);
    }
}

internal sealed class BoardCompleteShot : IShot
{
    public void Show(GameRig game)
    {
        game.Arrange(call => call.Session.FinishBoards(1));
        new BoardPlayer(game, board => board.m_storyStepIndex = 8, "the-post-road").Await<BoardCompleteUI>();

        // In the game, the last quest opens the next board.
        game.Arrange(call => call.Session.UpdateCurrentCampaignBoard(TestContent.Id("boards/standing-water")));
        game.App.Run(2);
    }
}

internal sealed class BoardSignpostShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game, board => board.m_playerTileIndex = 19, "standing-water");
        player.Throw(3);
        player.Await<TurnstileArrowsUI>();
    }
}

internal sealed class BoardFerryShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game, board => board.m_playerTileIndex = 9, "low-tide");
        player.Throw(3);
        player.Await<TeleportConfirmationUI>();
    }
}

/// <summary>The ferry is crossing, and the board changes behind the transition.</summary>
internal sealed class BoardCrossingShot : IShot
{
    public void Show(GameRig game)
    {
        new BoardFerryShot().Show(game);
        UiDriver.Press(Key.Enter);
        game.RunUntil(() => UIManager.Instance.GetUI<TeleportMaskUI>() is { CoversTheView: true });
    }
}

internal sealed class BoardWagerShot : IShot
{
    public void Show(GameRig game) => BoardPlayer.Before<CasinoCardUI>(game, "the-post-road", "wager", gold: 5000);
}

internal sealed class BoardStallShot : IShot
{
    public void Show(GameRig game) => BoardPlayer.Before<MerchantCardUI>(game, "low-tide", "stall", gold: 5000);
}

internal sealed class BoardTrialShot : IShot
{
    /// <summary>An earlier skill check has left a modifier, which gives the longest text.</summary>
    public void Show(GameRig game)
    {
        var player = BoardPlayer.OnTheWayTo("trial", game, "standing-water");
        player.Game.SaveData.SetEncounterModifier(
            new() { AugmentTID = TestContent.Id("augments/last-fold"), TurnCount = 2, TeamID = CombatTeamID.Player });
        player.Await<SkillCheckUI>();
    }
}

/// <summary>A hand of cards. With one of them the walk would end early at a flag, and another leads nowhere.</summary>
internal sealed class BoardHandShot : IShot
{
    public void Show(GameRig game)
    {
        string[] cards = ["GOOD-STEP", "HOMING-PIGEON", "FOLLOW-THE-SMELL", "GLINT", "STRAIGHT-TO-IT"];
        game.Arrange(call => call.Changes.Grant([.. cards.Select(card => new SKUAmount($"ZL-MORV2-CARD-{card}", 2))], "sample"));
        var player = new BoardPlayer(game, board => board.m_playerTileIndex = 12, "the-post-road");
        player.Continue();
        UiDriver.Click("BoardHUDUI/m_cardsButton");
        player.Await<CardInventoryUI>();
        UiDriver.Click(UiDriver.Look().FindAll(sight => sight.Is("card"))[2]);
        game.App.Run(0.2f);
    }
}

internal sealed class BoardHandCardShot : IShot
{
    public void Show(GameRig game)
    {
        new BoardHandShot().Show(game);
        UiDriver.Click("CardInventoryUI/m_inspectButton");
        game.App.Run(1);
    }
}

/// <summary>The story's quest, and a side quest that only pays a reward.</summary>
internal sealed class BoardTwoQuestsShot : IShot
{
    public void Show(GameRig game)
    {
        var player = new BoardPlayer(game, board =>
        {
            board.m_storyStepIndex = 3;
            board.m_playerTileIndex = 4;
        });
        player.Continue();
        var board = player.Game;
        var side = board.CurrentBoardInstance.Quests.OfType<BoardSideQuestGoalInstance>().First();
        StoryAndSubGoalInfoUI.OpenUI(board, board.CurrentBoardInstance.CurrentGoalInstance!, side);
        game.App.Run(1);
    }
}

/// <summary>The ten boards of the campaign at their start, for a look at all of them side by side.</summary>
internal abstract class PlaceShot(string board) : IShot
{
    public void Show(GameRig game) => new BoardPlayer(game, board: board).Continue();
}

internal sealed class Place01CandleRowShot() : PlaceShot("candle-row");

internal sealed class Place02PostRoadShot() : PlaceShot("the-post-road");

internal sealed class Place03StandingWaterShot() : PlaceShot("standing-water");

internal sealed class Place04LowTideShot() : PlaceShot("low-tide");

internal sealed class Place05KilnHillsShot() : PlaceShot("the-kiln-hills");

internal sealed class Place06StoppedClockShot() : PlaceShot("the-stopped-clock");

internal sealed class Place07CourtOfHedgesShot() : PlaceShot("the-court-of-hedges");

internal sealed class Place08WanderingHillsShot() : PlaceShot("the-wandering-hills");

internal sealed class Place09ToyCupboardShot() : PlaceShot("the-toy-cupboard");

internal sealed class Place10LastDrawerShot() : PlaceShot("the-last-drawer");

/// <summary>A battle on a battlefield that several boards share.</summary>
internal abstract class BattlegroundShot(string backdrop, string light) : IShot
{
    public void Show(GameRig game)
    {
        var battle = new SampleBattle(game, 10, SampleBattle.FIVE_HEROES, 10, "creaseman clip pinlet lint creaseman");
        battle.SetUp.WaveBackdropTID = TestContent.Id($"visuals/battles/{backdrop}");
        battle.SetUp.WaveBackdropRenderStateTID = TestContent.Id($"render-states/{light}");
        battle.Enter().AwaitChoice();
    }
}

internal sealed class BattlegroundStreetShot() : BattlegroundShot("village", "candle-row");

internal sealed class BattlegroundOvensShot() : BattlegroundShot("hills", "the-kiln-hills");
