using static MORV.Shared.PlayerDataResponseStatus;
using static MORV.Shared.TileTypeMovementCounter;

namespace MORV.Service;

/// <summary>One of the player's boards during a call. Meanwhile, its quests count what happens.</summary>
internal sealed class BoardVisit
{
    private readonly ServiceGoalSystemState m_goals;
    private readonly Dictionary<int, DeckSaveData> m_decksDrawnFrom = [];

    /// <summary>The forced rolls that were already used, by name. The console can make one of them decide both rolls of a wager.</summary>
    private readonly Dictionary<string, IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>?> m_forcedRolls = [];

    private RNGContainer? m_random;

    public BoardVisit(PlayerChanges changes, GameBoardStateSaveData state)
    {
        Changes = changes;
        Session.SetCurrentGameMode(Session.GetGameModeOfBoard(state.BoardTID));
        m_goals = (ServiceGoalSystemState)Session.GoalSystem;

        // Events on this board don't count for the quests of other boards that the call has visited.
        m_goals.RegisteredGoals.OfType<BoardQuestGoalInstance>().ToList().ForEach(quest => m_goals.UnregisterGoal(quest));
        Game = state.CreateBoardGameInstance(Session, isSimulated: false) ?? throw new Refusal(InvalidStoryStep);
        Hits = new TierHits(Board);
    }

    public PlayerChanges Changes { get; }
    public BoardGameInstance Game { get; }
    public TierHits Hits { get; }
    public GameSession Session => Changes.Session;
    public BoardInstance Board => Game.CurrentBoardInstance;
    public GameBoardStateSaveData State => Game.SaveData;
    public BoardModifications Mods => Changes.BoardMods;

    /// <summary>The tile under the token.</summary>
    public TileInstance Tile => Game.PlayerToken.CurrentTile ?? throw new Refusal(InvalidTileIndex);

    /// <summary>The board's own generator, so that other calls of the player can't influence its dice.</summary>
    public RNGContainer RNG => m_random ??= new RNGContainer(State.m_RNG ??= new RNGSaveData(Session.RNG.Next(int.MaxValue)));

    public static BoardVisit Open(Call call, int boardTID)
    {
        var state = call.Session.GetBoardState(boardTID) ?? throw new Refusal(NoBoard);
        BoardAccess.Check(call.Session, boardTID);
        return new BoardVisit(call.Changes, state);
    }

    public static BoardVisit OpenBetweenTurns(Call call, int boardTID)
    {
        var visit = Open(call, boardTID);
        Refusal.Unless(visit.State.CurrentTurn is null, TurnNotComplete);
        return visit;
    }

    public static BoardVisit OpenTurn(Call call, int boardTID, string? turnID)
    {
        var visit = Open(call, boardTID);
        Refusal.Unless(visit.State.CurrentTurn is { } turn && turn.ID == turnID, OutOfOrderTurn);
        return visit;
    }

    public static BoardVisit OpenTurn(Call call, BoardTurnRequestMessage asked) => OpenTurn(call, asked.BoardTID, asked.TurnID);

    public T RequireState<T>(PlayerDataResponseStatus otherwise = InvalidTurnState) where T : TurnState =>
        Board.GetCurrentTurnState<T>() ?? throw new Refusal(otherwise);

    /// <summary>Returns the card that the turn is waiting for.</summary>
    public T RequireCard<T>(PlayerDataResponseStatus otherwise) where T : CardTemplate =>
        Session.Loader.LoadAsset<T>(RequireState<PlayCardState>().CardTID) ?? throw new Refusal(otherwise);

    public TurnRecord BeginTurn(MoveRequest move) =>
        State.m_currentTurn = new TurnRecord($"{RNG.Next(int.MaxValue):x8}-{RNG.UseCount}", move);

    /// <param name="forcedRoll">The name of a forced roll, which is used only if the service has stored one for the player.</param>
    public DieRollOutcomeSet Roll(DieCollection dice, string? forcedRoll)
    {
        if (forcedRoll is not null && !m_forcedRolls.ContainsKey(forcedRoll))
            m_forcedRolls[forcedRoll] = Session.ForcedDieRollSaveData.TakeForcedRoll(forcedRoll);
        var outcomes = dice.Roll(RNG, forcedRolls: forcedRoll is null ? null : m_forcedRolls[forcedRoll]);
        Refusal.Unless(outcomes.NumOutcomes > 0, InvalidDieRoll);
        return outcomes;
    }

    public CardTemplate? Draw(DeckTileFunction function)
    {
        if (Board.Decks.FirstOrDefault(deck => deck.Template.TID == function.m_deckTID) is not { } deck)
            return null;

        if (Session.Loader.LoadAsset<CardTemplate>(Session.ForcedDieRollSaveData.TakeForcedCard()) is { } forced)
            return forced;
        var card = deck.Draw(function, Game.CreateBoardParticipant(), RNG);
        (m_decksDrawnFrom[function.m_deckTID] = State.GetOrAddDeck(function.m_deckTID)).Sync(deck);
        if (card is not null)
            Changes.Events.PostEvent(new CardDrawnEventData(card.TID, Session.Loader));
        return card;
    }

    public void Grant(IEnumerable<SKUAmount>? amounts, string source) =>
        new GrantContext(Changes, source) { SourceTID = Game.BoardTID }.Grant(amounts);

    /// <summary>Tells the quests what the token did.</summary>
    public void Count(TileMoveType moveType, TileInstance tile) =>
        Changes.Events.PostEvent(new TileMovementData(moveType, tile.DescriptorTIDs));

    /// <summary>Counts the tile under the token as resolved.</summary>
    public void CountResolved()
    {
        Count(TileMoveType.Resolve, Tile);
        Hits.Hit(Tile, TieredTileFunction.ActivationType.OnResolve);
    }

    /// <summary>Resets the quests of the current story step.</summary>
    public void BeginQuests()
    {
        // Quests that are new to the player got a fresh record when they were registered.
        foreach (var quest in Board.Quests.Where(quest => quest.Collected || quest.Progress != quest.GetInitialProgress(m_goals)))
            m_goals.Begin(quest);
    }

    public void Collect(BoardQuestGoalInstance quest) =>
        m_goals.CollectRewards(quest, Game.CreateBoardParticipant(), Changes, AccountingHelpers.BOARD_COLLECT_GOAL_REWARD);

    /// <summary>
    /// Called last, before the turn moves on. Grants the rewards of side quests, and adds tier changes and a full stash to the response.
    /// </summary>
    public void CollectResults()
    {
        foreach (var side in Board.Quests.OfType<BoardSideQuestGoalInstance>()
            .Where(side => side.RewardsCollectable && side.ShouldCollect(Session)))
        {
            Collect(side);
            side.OnComplete(Session);
        }

        Mods.TileChangeData = Hits.Changes;
        Stash.OfferIfFull(this);
    }

    /// <summary>Ends the card or the resurrection that the turn was waiting for.</summary>
    /// <param name="lost">Whether the player has failed. The tile counts as resolved even then.</param>
    public void ResolveCard(bool lost = false)
    {
        if (lost)
            Count(TileMoveType.Fail, Tile);
        CountResolved();
        CollectResults();
        State.ApplyCardResult(Mods, Session, Game);
    }

    /// <summary>Ends the visit: skips states that the game only displays, and saves the state of the board's random number generator.</summary>
    public void Leave()
    {
        State.SkipDisplay(Game);
        if (Session.CurrentGameMode is LootLagoonActivityTemplate lagoon)
            LootLagoonCalls.CloseIfOver(this, lagoon);
        if (Session.CurrentGameMode is TwilightHallsActivityTemplate halls)
            TwilightHallsCalls.CloseIfOver(this, halls);

        if (m_random is not null)
        {
            State.m_RNG!.UseCount = m_random.UseCount;
            Mods.Draws = new BoardDraws { RNG = State.m_RNG, LastStashSeed = State.LastStashSeed, Decks = m_decksDrawnFrom };
        }
    }

    /// <inheritdoc cref="Leave()"/>
    public T Leave<T>(T answer) where T : BoardResponseMessage
    {
        Leave();
        return answer;
    }
}
