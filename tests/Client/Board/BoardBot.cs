using System.Runtime.CompilerServices;
using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>A player without a screen. It acts as the stage of a board game, and makes random choices for everything that the game queues.</summary>
public partial class BoardBot(GameRig rig, int seed = 1) : IBoardStage, IMoveChoices
{
    private readonly Queue<BoardAction> m_actions = [];
    private readonly Random m_whim = new(seed);
    private readonly HashSet<(BoardStoryStep?, int Tile, TileCardinalDirection)> m_exitsTaken = [];
    private BoardGameInstance? m_game;

    /// <summary>The board that the bot is playing now, if any.</summary>
    private int m_board;

    /// <summary>The share of calls during which the game is killed, before or after the call has reached the service.</summary>
    public double CrashRate { get; init; }

    public int Throws { get; private set; }
    public int Crashes { get; private set; }

    /// <summary>How many quests the bot has completed, including side quests.</summary>
    public int Quests { get; private set; }

    /// <summary>The classes of the actions and cards that the bot has played, and of the tile functions that it has landed on.</summary>
    public HashSet<Type> Seen { get; } = [];

    /// <summary>What the completed quests were counting.</summary>
    public HashSet<TileTypeMovementCounter.TileMoveType> QuestKinds { get; } = [];

    public bool HasMovementSteps() => false;

    protected static PlayerDataManager Data => PlayerDataManager.Instance;
    protected static NetworkErrorHandler Errors => new FailingErrorHandler();
    protected GameRig Rig => rig;
    protected GameSession Session => rig.Session;
    protected BoardGameInstance Game => m_game!;
    protected BoardInstance Board => Game.CurrentBoardInstance;

    public void QueueAction(BoardAction action) => m_actions.Enqueue(action);

    public int DropMoves() => 0;

    /// <summary>Takes each way once in each story step.</summary>
    public virtual TileCardinalDirection ChooseExit(TileInstance turnstile) => turnstile.GetTurnstileChoices().FirstOrDefault(
        side => m_exitsTaken.Add((Board.CurrentStoryStep, turnstile.TileIndex, side)), Any([.. turnstile.GetTurnstileChoices()]));

    public virtual bool TakesTeleport(TileInstance teleporter) => Chance(0.5);

    /// <summary>Starts a bounty or returns to it. Unlike the game, this doesn't open its board, because the bot plays there by itself.</summary>
    public static void EnterBounty(string id, Action? onSuccess = null) => Data.RequestAndApply<EnterBountyBoardResponse>(
        BOARD_SERVICE, nameof(Data.EnterBountyBoard), new EnterBountyBoardRequest { BountyID = id }, Errors, answer =>
        {
            GameManager.Session.SetCurrentGameMode(GameManager.Session.BountyBoardSettings);
            UnitTestHelpers.SetVariable(Data, "m_bountyBoardTID", answer.BountyData!.BoardTID);
            onSuccess?.Invoke();
        });

    /// <summary>Plays a board to the end of its story, and compares the game with the service after every turn.</summary>
    /// <param name="until">Ends the board early, between two turns or after a fight.</param>
    public void Play(int boardTID, Func<bool>? until = null)
    {
        bool IsOver() => until is null && Session.HasCompletedBoard(boardTID);

        m_board = boardTID;
        for (var throwsAtStart = Throws; ;)
        {
            try
            {
                if (m_game is null && !IsOver())
                    Enter(boardTID);
                while (m_game is not null && m_actions.TryDequeue(out var action))
                    Perform(action);
                if (until?.Invoke() == true)
                    break;
                if (m_game is null && !IsOver())
                    continue;

                Assert.Null(Session.GetBoardState(boardTID)!.CurrentTurn);
                rig.AssertInStep();
                if (IsOver())
                    break;

                Assert.True(Throws - throwsAtStart < 1500, $"{Board.Template.name} doesn't get past step {Board.CurrentStoryStepIndex}");
                BeginTurn();
            }
            catch (Crash)
            {
                Crashes++;
                Leave();
                rig.Restart();
            }
        }

        Leave();
        m_board = tid.NULL;
    }

    /// <summary>Sets the board's game mode again, because the hub may have appeared meanwhile, which ends it.</summary>
    protected void StayInMode()
    {
        if (m_board != tid.NULL)
            Session.SetCurrentGameMode(Session.GetGameModeOfBoard(m_board));
    }

    private void Enter(int boardTID)
    {
        StayInMode();
        if (Session.GetBoardState(boardTID) is null)
            Ask(done => Data.LoadNewBoard(boardTID, _ => done(), Errors));
        m_game = BoardGameInstance.Create(Session.GetBoardState(boardTID)!.CreateBoardGameInitInfo(fromCombat: true), Session, _ => this);
        Board.OnTileLanded += tile =>
        {
            // A lucky dip or a proxy has already turned into another tile.
            var authored = Board.CurrentStoryStep!.GetTileTemplateByIndex(Session.Loader, tile.TileIndex)!;
            Seen.UnionWith(new[] { authored.Function, tile.Function }.OfType<TileFunction>().Select(function => function.GetType()));
        };
    }

    private void Leave()
    {
        m_game?.ResetGameBoard();
        m_game = null;
        m_actions.Clear();
    }

    private void BeginTurn()
    {
        var cardTID = Session.CardMappings.Keys.FirstOrDefault(
            cardTID => Session.Loader.Require<InventoryCardTemplate>(cardTID).CanBeUsed(Game));
        if (cardTID != 0)
        {
            Ask(done => Data.UseInventoryCard(Game, cardTID, done, Errors));
            return;
        }

        if (!Session.CanSpendAmount(Board.Template.RollCost))
            rig.Advance(TimeSpan.FromHours(5));
        Throws++;
        Ask(_ => Data.RollMovementDice(Game, Errors), () => Game.IsTurnActive);
    }

    private void Perform(BoardAction action)
    {
        Seen.Add(action.GetType());
        if (Session.Loader.LoadAsset<CardTemplate>(Board.GetCurrentTurnState<PlayCardState>()?.CardTID ?? 0) is { } card)
            Look(card);

        switch (action)
        {
            case InitBoardLayoutAction { InitInfo: var info }:
                Board.InitLayout(info.StoryStepIndex, info.DeckInitInfo, initTiles: true, throwExceptions: true);
                Game.CompleteBoardInit(null, restoreFromPersistence: true, finalizeBoard: true);
                break;
            case SwitchBoardStoryStepIndexAction next:
                Data.SetLastAcceptedStoryGoalIndex(Game.BoardTID, next.StoryStepIndex, Errors);
                Board.InitLayout(next.StoryStepIndex, next.DeckInitInfo, initTiles: true, throwExceptions: true);
                Game.CompleteBoardInit(Game.PlayerToken.CurrentTile!.PositionData, restoreFromPersistence: false, finalizeBoard: true);
                break;
            case BoardMoveAction or FollowPathAction:
                InstantMove.Play(Game, action, this);
                Ask(done => Data.FinalizePlayerMovement(Game, _ => done(), Errors));
                break;
            case TeleportToTileAction teleport:
                Game.PlayerToken.MoveToTile(Board.FindTileByIndex(teleport.TileIndex)!);
                break;
            case UpdateTurnStateAction:
                Game.SaveData.UpdateTurnState(Game, TileResolutionStatus.Success);
                break;
            case ApplyTileChangesAction changes:
                changes.Changes.Apply(Board, Game.SaveData);
                break;
            case ConcludeBoardQuestAction conclusion:
                Quests++;
                QuestKinds.Add(conclusion.Quest.Quest.m_progressCounter!.MoveType);
                Seen.Add(conclusion.Quest.Quest.GetType());
                if (conclusion.Quest is BoardStoryQuestGoalInstance story)
                    FinishQuest(story);
                conclusion.OnUIClosed();
                break;
            default:
                Answer(action);
                break;
        }
    }

    protected void FinishQuest(BoardStoryQuestGoalInstance story) => Ask(done => Data.ConcludeStoryQuest(story, done, Errors));

    /// <summary>Sends a call and waits for the response, unless the game is killed first.</summary>
    /// <param name="caller">The name of the calling method, which says what the call was for.</param>
    protected virtual void Ask(Action<Action> send, Func<bool>? isAnswered = null, [CallerMemberName] string caller = "")
    {
        var called = false;
        send(() => called = true);
        if (Chance(CrashRate))
        {
            for (var frames = m_whim.Next(3); frames > 0; frames--)
                rig.App.Run(1 / 60f);
            throw new Crash();
        }

        rig.RunUntil(isAnswered ?? (() => called));
        StayInMode();
    }

    private bool Chance(double share) => m_whim.NextDouble() < share;

    private T Any<T>(IReadOnlyList<T> options) => options[m_whim.Next(options.Count)];

    private sealed class Crash : Exception;
}
