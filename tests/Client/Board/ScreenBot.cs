using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// A player who knows only what the screens show. It chooses any way forward at random, and now and then a detour. It quits the game just
/// before it clicks a control for the first time, and at a few moments in between.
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

    /// <param name="things">Descriptors of tiles, classes of cards and quests, what quests count, and controls such as "screen/name".</param>
    public List<string> Missed(params string[] things) => [.. things.Except(m_met)];

    /// <summary>Plays a board until its story has ended and the player has left it. Compares game and service before every throw.</summary>
    public void Play(int boardTID)
    {
        Enter(boardTID);
        for (int throws = 0, glances = 0; !Session.HasCompletedBoard(boardTID) || Session.BoardGame?.BoardTID == boardTID; glances++)
        {
            var screen = UiDriver.Look();
            Assert.DoesNotContain(screen, sight => Unfinished().IsMatch(sight.Text));
            if (glances > GLANCES_A_TURN || throws > THROWS_A_BOARD)
                Assert.Fail($"stuck in {Session.GetBoardState(boardTID)?.CurrentTurn}; the screen shows\n{string.Join('\n', screen)}");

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
                    throws = throws + 1;
                    glances = 0;
                }

                UiDriver.Click(control);
            }

            Watch();
        }

        rig.AssertInStep();
    }

    /// <summary>Continues from the current screen, without quitting the game, until that screen is open and accepts clicks.</summary>
    public void PlayUntil<T>() where T : class
    {
        bool IsThere() => UIManager.Instance.IsOpen<T>();
        for (var glances = 0; !IsThere() || UIManager.Instance.IsInTransition || !LoadingScreen.IsHidden; glances++)
        {
            var screen = UiDriver.Look();
            Assert.DoesNotContain(screen, sight => Unfinished().IsMatch(sight.Text));
            Assert.True(glances < 10 * GLANCES_A_TURN, $"{typeof(T).Name} never appeared; the screen shows\n{string.Join('\n', screen)}");
            if (!IsThere() && Choose(screen, strays: false) is { } control)
                UiDriver.Click(control);
            Watch();
        }

        rig.AssertInStep();
    }

    /// <summary>Matches a text key that was shown instead of its text, or a placeholder that wasn't filled.</summary>
    [GeneratedRegex(@"[A-Z]+_[A-Z]+|\$[A-Z]+\$")]
    private static partial Regex Unfinished();

    /// <summary>At a gate, the screens of a fight count as new once more, because the turn ends differently there.</summary>
    private bool IsNew(VisibleElement? control, int boardTID)
    {
        var place = Session.GetBoardState(boardTID)?.PlayerStandingOnActiveBlockadeTile == true ? " at a gate" : "";
        return control?.Path.Split('/') is { } names && m_met.Add($"{Array.Find(names, name => name.EndsWith("UI") || name.EndsWith("Scene"))}/{names[^1]}{place}");
    }

    /// <summary>
    /// Enters a board. Those of the campaign are reached from the title or the end of the one before; the others are entered directly.
    /// </summary>
    private void Enter(int boardTID)
    {
        if (Session.HasCompletedBoard(boardTID) || Session.BoardGame?.BoardTID == boardTID)
            return;
        if (boardTID != Session.CurrentCampaignBoard)
            rig.Enter(new BoardGamePhase(new(boardTID)));
        else if (GameManager.Instance.CurrentGamePhase is null)
            rig.Enter(new LobbyPhase());
    }

    private VisibleElement? Choose(List<VisibleElement> screen, bool strays = true)
    {
        if (screen.Control(Reflexes.SPEED) is { } speed && !speed.Text.Contains('4'))
            return speed;
        if (screen.Control(Reflexes.AUTO_PLAY) is { } autoPlay && !UiDriver.Find<Toggle>(Reflexes.AUTO_PLAY).IsOn)
            return autoPlay;

        var sideRoads = screen.FindAll(sight => sight.IsControl && sm_sideRoads.Any(sight.Is));
        var ways = strays && sideRoads.Count > 0 && m_whim.Next(2) == 0 ? sideRoads : Reflexes.Ways(screen);
        return ways.Count > 0 ? ways[m_whim.Next(ways.Count)] : null;
    }

    /// <summary>Chooses a throw that leads to something new, so that this doesn't depend on luck.</summary>
    private void AimAtSomethingNew(BoardGameInstance game)
    {
        var ahead = TileWalker.WalkTiles(game.PlayerToken.CurrentTile, 6, TileLocalDirection.NextTile).OfType<TileWalker.WalkStep_Tile>();
        if (ahead.FirstOrDefault(step => step.Tile is { } tile && !m_met.IsSupersetOf(KindsOf(tile))) is { } novelty)
            BoardPlayer.Fix(rig, novelty.WalkIndex + 1);
    }

    private IEnumerable<string> KindsOf(TileInstance tile) =>
        tile.DescriptorTIDs.Select(kind => Session.Loader.Require<DescriptorTemplate>(kind).name);

    /// <summary>Runs frames for the time of one glance.</summary>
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
            m_met.UnionWith([quest.GetType().Name, $"{quest.m_progressCounter!.MoveType}"]);
        if (game == m_watched)
            return;

        m_watched = game;
        board.OnTileLanded += tile => m_met.UnionWith(KindsOf(tile));
    }
}
