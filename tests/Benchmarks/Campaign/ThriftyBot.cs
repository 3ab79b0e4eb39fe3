using System.Runtime.CompilerServices;

namespace MORV.Tests;

/// <summary>
/// Plays boards as a sensible player would: it heads for the quest, neither bets nor shops, spends all that it earns on its team before a
/// fight, and retries a lost gate without training first.
/// </summary>
public abstract partial class ThriftyBot(GameRig rig, int seed) : BoardBot(rig, seed)
{
    protected const int OUTSIDE_THE_CAMPAIGN = -1;

    private readonly HashSet<int> m_cardsSeen = [];
    private string? m_lastTurnWithCard;

    public List<StepRecord> Steps { get; } = [];

    /// <summary>The boards before this one are only played, which takes a fraction of the time.</summary>
    public int FirstBoardToRehearse { get; init; }

    /// <summary>Called when the team is ready for the boss at the end of a board, with the board's index in the campaign.</summary>
    public Action<int>? BeforeBoss { get; init; }

    /// <summary>The five strongest heroes, with the toughest of them in front.</summary>
    public override List<CombatantSaveData> Team =>
    [
        .. Session.Combatants.Where(hero => hero.m_unlocked).OrderByDescending(PowerOf).Take(Session.GameSettings.MaxTeamSize)
            .OrderByDescending(hero => hero.GetTemplate(Session.Loader)!.m_stats!.GetStatAdjustment(0)),
    ];

    private StepRecord Step => Steps[^1];

    /// <summary>Adds what the action costs and pays to the step's record.</summary>
    protected void Record(Action play)
    {
        var throws = Throws;
        var gold = Session.BalanceOf(Roster.GOLD);
        var tales = Session.BalanceOf(TalesSKU);
        play();
        Step.Throws += Throws - throws;
        Step.Gold += Session.BalanceOf(Roster.GOLD) - gold;
        Step.Tales += Session.BalanceOf(TalesSKU) - tales;
        if (Step.Fights is [])
            NoteTeam();
    }

    /// <summary>Rehearses the fights of a journey or of a floor of the tower, with the current team.</summary>
    /// <param name="floor">The floor of the tower, from 0.</param>
    /// <param name="step">The step of the board's story.</param>
    /// <param name="onlyGates">Whether to leave the ordinary fights out.</param>
    public SideBoardRecord Rehearse(string name, int boardTID, int floor = 0, int step = 0, bool onlyGates = false)
    {
        var tower = Session.BoardSaveData.TowerState;
        var mode = Session.CurrentGameMode;
        var floorBefore = tower.CurrentSessionFloorIndex;
        tower.m_currentSessionFloorIndex = floor;
        Session.SetCurrentGameMode(Session.GetGameModeOfBoard(boardTID));

        var state = new GameBoardStateSaveData(boardTID, Session.RNG) { m_storyStepIndex = step };
        var team = Team;
        var fights = new List<Rehearsal>();
        var tiles = state.CreateBoardGameInstance(Session, isSimulated: true)!.CurrentBoardInstance.Tiles;
        foreach (var tile in tiles.DistinctBy(tile => tile.Template))
        {
            state.m_playerTileIndex = tile.TileIndex;
            var game = state.CreateBoardGameInstance(Session, isSimulated: true)!;
            foreach (var (card, isAtGate) in FightsOn(game.CurrentBoardInstance, tile).Where(fight => fight.IsAtGate || !onlyGates))
                fights.Add(Rehearsal.Of(card, game, team.ConvertAll(hero => hero.InventoryID), isAtGate));
        }

        Session.SetCurrentGameMode(mode);
        tower.m_currentSessionFloorIndex = floorBefore;
        return new(name, team.Average(hero => hero.Progress.LevelDisplay), team.Sum(PowerOf), fights);
    }

    public override TileCardinalDirection ChooseExit(TileInstance turnstile) => Board.CurrentGoalInstance is null
        ? base.ChooseExit(turnstile)
        : turnstile.GetTurnstileChoices().MinBy(side => DistanceToQuest(turnstile.GetAdjacentTile(side)!));

    public override bool TakesTeleport(TileInstance teleporter) => Board.CurrentGoalInstance is null
        ? base.TakesTeleport(teleporter)
        : Board.CurrentGoalInstance.Quest.m_progressCounter!.MoveType == TileTypeMovementCounter.TileMoveType.Teleport
        || BoardInstance.GetNextTile(teleporter) is not { } onward
        || DistanceToQuest(Board.FindTileByIndex(((TeleportTileFunction)teleporter.Function!).m_destinationTileIndex)!) < DistanceToQuest(onward);

    protected override void Ask(Action<Action> send, Func<bool>? isAnswered = null, [CallerMemberName] string caller = "")
    {
        if (caller == nameof(FinishQuest))
            Step.FinishedSideQuest = Board.Quests.OfType<BoardSideQuestGoalInstance>().FirstOrDefault()?.IsCompleted;

        var gold = Session.BalanceOf(Roster.GOLD);
        var tales = Session.BalanceOf(TalesSKU);
        base.Ask(send, isAnswered, caller);
        var source = caller switch
        {
            nameof(Fight) => "fights",
            nameof(OpenStash) => "drawers",
            nameof(Answer) => "cards",
            nameof(FinishQuest) => "quests",
            _ => "tiles",
        };
        Note(Step.GoldFrom, Session.BalanceOf(Roster.GOLD) - gold);
        Note(Step.TalesFrom, Session.BalanceOf(TalesSKU) - tales);

        void Note(Dictionary<string, int> sums, int gain)
        {
            if (gain > 0)
                sums[source] = sums.GetValueOrDefault(source) + gain;
        }
    }

    protected override bool IsTempted(double share) => false;

    // The bot isn't given any training for free, because it keeps on earning.
    protected override void GetOverDefeat() => Step.Defeats++;

    protected override void Look(CardTemplate card)
    {
        var tellsSomething = card is JournalCardTemplate or AdventureCardTemplate or SkillCheckCardTemplate or CasinoCardTemplate
            or MerchantCardTemplate;
        if (!tellsSomething || m_lastTurnWithCard == Board.CurrentTurn!.ID)
            return;
        m_lastTurnWithCard = Board.CurrentTurn.ID;
        Step.Cards++;
        Step.CardsSeenBefore += m_cardsSeen.Add(card.TID) ? 0 : 1;
    }

    protected override void PrepareFor(EncounterCardTemplate card)
    {
        if (Step.Fights is [.., { IsAtGate: true }] && Game.SaveData.PlayerStandingOnActiveBlockadeTile)
            return;

        var gold = Session.BalanceOf(Roster.GOLD);
        var tales = Session.BalanceOf(TalesSKU);
        Spend();
        Step.Gold += gold - Session.BalanceOf(Roster.GOLD);
        Step.Tales += tales - Session.BalanceOf(TalesSKU);
        NoteTeam();
        Step.FightsMet++;
        if (Step.Board != OUTSIDE_THE_CAMPAIGN && Step.Index == Board.Template.StoryStepCount - 1 && BossTrick.For(card) is not null)
            BeforeBoss?.Invoke(Step.Board);
        if (Step.Board < FirstBoardToRehearse)
            return;

        // Include every fight that the step could deal, so that the table doesn't depend on which of them came up.
        var team = Team.ConvertAll(hero => hero.InventoryID);
        if (Step.Fights is [])
            Step.Fights.AddRange(OrdinaryFights().Select(fight => Rehearsal.Of(fight, Game, team, isAtGate: false)));
        if (Game.SaveData.PlayerStandingOnActiveBlockadeTile)
            Step.Fights.Add(Rehearsal.Of(card, Game, team, isAtGate: true));
    }

    private IEnumerable<EncounterCardTemplate> OrdinaryFights() =>
        Board.Tiles.SelectMany(tile => FightsOn(Board, tile)).Where(fight => !fight.IsAtGate).Select(fight => fight.Card).Distinct();

    /// <summary>Returns all fights that a tile can deal. For a lucky dip, these include the fights of each tile that it may become.</summary>
    private IEnumerable<(EncounterCardTemplate Card, bool IsAtGate)> FightsOn(BoardInstance board, TileInstance tile) =>
        from draw in tile.Template.Function?.GetDeckFunctions(board, tile.TileIndex) ?? []
        from entry in Session.Loader.Require<DeckTemplate>(draw.m_deckTID).Cards
        let card = Session.Loader.Require<CardTemplate>(entry.CardTID) as EncounterCardTemplate
        where card is not null
        select (card, tile.Template.HasBlockade);

    private void NoteTeam()
    {
        Step.HeroLevel = Team.Average(hero => hero.Progress.LevelDisplay);
        Step.Power = Team.Sum(PowerOf);
    }

    protected int PowerOf(CombatantSaveData hero) => hero.CalculatePowerRating(Session, Session.ItemSaveDatas).Power;

    /// <summary>Returns how many tiles away the next tile for the quest is, ferries included.</summary>
    private int DistanceToQuest(TileInstance from)
    {
        var counter = Board.CurrentGoalInstance!.Quest.m_progressCounter!;
        List<TileInstance> front = [from];
        var distance = 0;
        for (; distance < Board.Tiles.Count && !front.Exists(tile => counter.TileTypeMatches(tile.Template.DescriptorTIDs)); distance++)
            front = [.. front.SelectMany(WaysOut).Distinct()];
        return distance;
    }

    private IEnumerable<TileInstance> WaysOut(TileInstance tile) => tile.Function is TeleportTileFunction ferry
        ? BoardInstance.ExpandNeighbors(tile).Append(Board.FindTileByIndex(ferry.m_destinationTileIndex)!)
        : BoardInstance.ExpandNeighbors(tile);
}
