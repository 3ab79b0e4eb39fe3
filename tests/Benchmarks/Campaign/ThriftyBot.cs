namespace MORV.Tests;

/// <summary>
/// Plays the campaign as a sensible player would who does nothing else: heads for the quest, neither bets nor shops, puts all that it
/// earns into its team before a fight, and tries a lost gate again as it is.
/// </summary>
public sealed partial class ThriftyBot(GameRig rig, int seed) : BoardBot(rig, seed)
{
    private const int DEFEATS_AT_A_WALL = 20;

    private readonly HashSet<int> m_cardsSeen = [];
    private string? m_lastTurnWithCard;

    public List<StepRecord> Steps { get; } = [];

    /// <summary>The strongest five, the toughest of them in front.</summary>
    public override List<CombatantSaveData> Team =>
    [
        .. Session.Combatants.Where(hero => hero.m_unlocked).OrderByDescending(PowerOf).Take(Session.GameSettings.m_maxTeamSize)
            .OrderByDescending(hero => hero.GetTemplate(Session.Loader)!.m_stats!.GetStatAdjustment(0)),
    ];

    private StepRecord Step => Steps[^1];

    public void PlayStepByStep(int boardTID)
    {
        var board = Session.Loader.Require<BoardTemplate>(boardTID);
        for (int index = 0; index < board.StoryStepCount; index++)
        {
            Steps.Add(new(Session.BoardSettings.m_campaignBoardTIDs.IndexOf(boardTID), board.name, index));
            var (throws, gold, tales) = (Throws, Session.BalanceOf(Roster.GOLD), Session.BalanceOf(TalesSKU));
            Play(boardTID, until: () => Session.GetBoardState(boardTID)!.m_storyStepIndex > index);
            Step.Throws = Throws - throws;
            Step.Gold += Session.BalanceOf(Roster.GOLD) - gold;
            Step.Tales += Session.BalanceOf(TalesSKU) - tales;
            if (Step.Fights is [])
                NoteTeam();
        }
    }

    public override TileCardinalDirection ChooseExit(TileInstance turnstile) =>
        turnstile.GetTurnstileChoices().MinBy(side => DistanceToQuest(turnstile.GetAdjacentTile(side)!));

    public override bool TakesTeleport(TileInstance teleporter) =>
        Board.CurrentGoalInstance!.Quest.m_progressCounter!.m_moveType == TileTypeMovementCounter.TileMoveType.Teleport
        || BoardInstance.GetNextTile(teleporter) is not { } onward
        || DistanceToQuest(Board.FindTileByIndex(((TeleportTileFunction)teleporter.Function!).m_destinationTileIndex)!) < DistanceToQuest(onward);

    protected override bool IsTempted(double share) => false;

    // A wall shows in the table as a share near 0. It must not keep the rest of the table from being made.
    protected override void GetOverDefeat()
    {
        if (++Step.Defeats % DEFEATS_AT_A_WALL == 0)
            base.GetOverDefeat();
    }

    protected override void Look(CardTemplate card)
    {
        bool tellsSomething = card is JournalCardTemplate or AdventureCardTemplate or SkillCheckCardTemplate or CasinoCardTemplate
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

        var (gold, tales) = (Session.BalanceOf(Roster.GOLD), Session.BalanceOf(TalesSKU));
        Spend();
        Step.Gold += gold - Session.BalanceOf(Roster.GOLD);
        Step.Tales += tales - Session.BalanceOf(TalesSKU);
        NoteTeam();
        Step.FightsMet++;

        // All that the step could deal, so that the table doesn't hang on which of them came.
        var team = Team.ConvertAll(hero => hero.m_inventoryID);
        if (Step.Fights is [])
            Step.Fights.AddRange(OrdinaryFights().Select(fight => Rehearsal.Of(fight, Game, team, isAtGate: false)));
        if (Game.SaveData.PlayerStandingOnActiveBlockadeTile)
            Step.Fights.Add(Rehearsal.Of(card, Game, team, isAtGate: true));
    }

    private IEnumerable<EncounterCardTemplate> OrdinaryFights() =>
        Board.Tiles.Where(tile => !tile.Template.HasBlockade).Select(tile => tile.Function).OfType<DeckTileFunction>()
            .SelectMany(draw => Session.Loader.Require<DeckTemplate>(draw.m_deckTID).m_cards)
            .Select(entry => Session.Loader.Require<CardTemplate>(entry.m_cardTID)).OfType<EncounterCardTemplate>().Distinct();

    private void NoteTeam() => (Step.HeroLevel, Step.Power) = (Team.Average(hero => hero.Progress.LevelDisplay), Team.Sum(PowerOf));

    private int PowerOf(CombatantSaveData hero) => hero.CalculatePowerRating(Session, Session.ItemSaveDatas).Power;

    /// <summary>In tiles, ferries included, to the next one that the quest counts.</summary>
    private int DistanceToQuest(TileInstance from)
    {
        var counter = Board.CurrentGoalInstance!.Quest.m_progressCounter!;
        List<TileInstance> front = [from];
        int distance = 0;
        for (; distance < Board.Tiles.Count && !front.Exists(tile => counter.TileTypeMatches(tile.Template.m_descriptorTIDs)); distance++)
            front = [.. front.SelectMany(WaysOut).Distinct()];
        return distance;
    }

    private IEnumerable<TileInstance> WaysOut(TileInstance tile) => tile.Function is TeleportTileFunction ferry
        ? BoardInstance.ExpandNeighbors(tile).Append(Board.FindTileByIndex(ferry.m_destinationTileIndex)!)
        : BoardInstance.ExpandNeighbors(tile);
}
