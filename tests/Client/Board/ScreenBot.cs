using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// A player who knows only what the screens show. It takes any way forward, by chance, and now and then a side road. It quits the
/// game the first time that it is about to click each control, and at a few moments in between.
/// </summary>
public sealed partial class ScreenBot(GameRig rig, int seed = 1)
{
    private const float FRAME = 0.05f;
    private const int FRAMES_A_GLANCE = 6, GLANCES_A_TURN = 2000, GLANCES_A_QUIT = 1000, THROWS_A_BOARD = 1000;

    private static readonly string[] sm_sideRoads =
    [
        "CasinoCardUI/m_antePuchaseButton", "MerchantCardUI/m_costButton", "TeleportConfirmationUI/m_back", "StashUI/m_paidRollButton",
        "BoardHUDUI/m_cardsButton", "CardInventoryUI/card",
    ];

    private readonly Random m_whim = new(seed);
    private readonly HashSet<string> m_met = [];
    private BoardGameInstance? m_watched;

    private GameSession Session => rig.Session;

    /// <param name="things">Descriptors of tiles, classes of cards and quests, what quests count, and controls as "screen/name".</param>
    public List<string> Missed(params string[] things) => [.. things.Except(m_met)];

    /// <summary>Plays a board until its story has ended and it has been left. Compares game and service before every throw.</summary>
    public void Play(int boardTID)
    {
        Enter(boardTID);
        for (int throws = 0, glances = 0; !Session.HasCompletedBoard(boardTID) || Session.BoardGame?.BoardTID == boardTID; glances++)
        {
            var screen = Hand.Look();
            Assert.DoesNotContain(screen, sight => Unfinished().IsMatch(sight.Text));
            if (glances > GLANCES_A_TURN || throws > THROWS_A_BOARD)
                Assert.Fail($"stuck in {Session.GetBoardState(boardTID)?.m_currentTurn} before\n{string.Join('\n', screen)}");

            var choice = Choose(screen);
            if (IsNew(choice ?? screen.Control(Reflexes.SPEED), boardTID) || m_whim.Next(GLANCES_A_QUIT) == 0)
            {
                rig.Restart();
                Enter(boardTID);
            }
            else if (choice is { } control)
            {
                if (control.Is(Reflexes.THROW) && Session.BoardGame is { IsTurnActive: false } game)
                {
                    rig.AssertInStep();
                    AimAtSomethingNew(game);
                    (throws, glances) = (throws + 1, 0);
                }

                Hand.Click(control);
            }

            Watch();
        }

        rig.AssertInStep();
    }

    /// <summary>Plays straight on from wherever the game is, without quitting it, until that screen is open and takes clicks.</summary>
    public void PlayUntil<T>() where T : class
    {
        bool IsThere() => UIManager.Instance.IsOpen<T>();
        for (var glances = 0; !IsThere() || UIManager.Instance.IsInTransition || !LoadingScreen.IsHidden; glances++)
        {
            var screen = Hand.Look();
            Assert.DoesNotContain(screen, sight => Unfinished().IsMatch(sight.Text));
            Assert.True(glances < 10 * GLANCES_A_TURN, $"{typeof(T).Name} never came, but\n{string.Join('\n', screen)}");
            if (!IsThere() && Choose(screen, strays: false) is { } control)
                Hand.Click(control);
            Watch();
        }

        rig.AssertInStep();
    }

    /// <summary>A key in place of its text, or a gap that wasn't filled.</summary>
    [GeneratedRegex(@"[A-Z]+_[A-Z]+|\$[A-Z]+\$")]
    private static partial Regex Unfinished();

    /// <summary>The screens of a fight are new once more at a gate, where the turn ends differently.</summary>
    private bool IsNew(Sight? control, int boardTID)
    {
        var place = Session.GetBoardState(boardTID)?.PlayerStandingOnActiveBlockadeTile == true ? " at a gate" : "";
        return control?.Path.Split('/') is { } names && m_met.Add($"{Array.Find(names, name => name.EndsWith("UI") || name.EndsWith("Scene"))}/{names[^1]}{place}");
    }

    /// <summary>The title leads to the campaign's board, and so does the end of the one before; the others are simply entered.</summary>
    private void Enter(int boardTID)
    {
        if (Session.HasCompletedBoard(boardTID) || Session.BoardGame?.BoardTID == boardTID)
            return;
        if (boardTID != Session.CurrentCampaignBoard)
            rig.Enter(new BoardGamePhase(new(boardTID)));
        else if (GameManager.Instance.CurrentGamePhase is null)
            rig.Enter(new LobbyPhase());
    }

    private Sight? Choose(List<Sight> screen, bool strays = true)
    {
        if (screen.Control(Reflexes.SPEED) is { } speed && !speed.Text.Contains('4'))
            return speed;
        if (screen.Control(Reflexes.AUTO_PLAY) is { } autoPlay && !Hand.The<Toggle>(Reflexes.AUTO_PLAY).IsOn)
            return autoPlay;

        var sideRoads = screen.FindAll(sight => sight.IsControl && sm_sideRoads.Any(sight.Is));
        var ways = strays && sideRoads.Count > 0 && m_whim.Next(2) == 0 ? sideRoads : Reflexes.Ways(screen);
        return ways.Count > 0 ? ways[m_whim.Next(ways.Count)] : null;
    }

    /// <summary>So that what it meets is no matter of luck.</summary>
    private void AimAtSomethingNew(BoardGameInstance game)
    {
        var ahead = TileWalker.WalkTiles(game.PlayerToken.CurrentTile, 6, TileLocalDirection.NextTile).OfType<TileWalker.WalkStep_Tile>();
        if (ahead.FirstOrDefault(step => step.Tile is { } tile && !m_met.IsSupersetOf(KindsOf(tile))) is { } novelty)
            BoardPlayer.Fix(rig, novelty.WalkIndex + 1);
    }

    private IEnumerable<string> KindsOf(TileInstance tile) =>
        tile.DescriptorTIDs.Select(kind => Session.Loader.Require<DescriptorTemplate>(kind).name);

    /// <summary>Lets the time of one glance pass.</summary>
    private void Watch()
    {
        for (var frame = 0; frame < FRAMES_A_GLANCE; frame++)
        {
            rig.App.Frame(FRAME);
            if (Session.BoardGame is { } game)
                Note(game);
        }

        Assert.Empty(rig.App.Errors);
    }

    private void Note(BoardGameInstance game)
    {
        var board = game.CurrentBoardInstance;
        if (Session.Loader.LoadAsset<CardTemplate>(board.GetCurrentTurnState<PlayCardState>()?.CardTID ?? tid.NULL) is { } card)
            m_met.Add(card.GetType().Name);
        foreach (var quest in board.Quests.Where(goal => goal.IsCompleted).Select(goal => goal.Quest))
            m_met.UnionWith([quest.GetType().Name, $"{quest.m_progressCounter!.m_moveType}"]);
        if (game == m_watched)
            return;

        m_watched = game;
        board.OnTileLanded += tile => m_met.UnionWith(KindsOf(tile));
    }
}
