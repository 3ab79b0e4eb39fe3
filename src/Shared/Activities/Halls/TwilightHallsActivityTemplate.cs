namespace MORV.Shared;

/// <summary>
/// The twilight halls: an event with a corridor of skill checks and enemies that ends with a boss. Each difficulty level has its own board,
/// unlocks the next one, and adds runes to its battles. Some heroes are recommended by name, and each of them can take one skill check.
/// </summary>
[CreateETLObjectType("twilighthallsactivity")]
public sealed class TwilightHallsActivityTemplate : MORVActivityTemplate, IGameMode, IBoardCustomInitializer
{
    /// <summary>How long after the event's end a turn that was started in time may go on.</summary>
    private static readonly TimeSpan sm_grace = TimeSpan.FromMinutes(15);

    private readonly CurrencyAmount? m_entranceCost;
    [ReorderableListField] private readonly List<DifficultyLevel> m_difficultyLevels = [];

    /// <summary>How many movement rolls a session has. They are paid in the currency that the board itself charges.</summary>
    private readonly int m_rollCount;

    private readonly int m_recommendedHeroCount;

    /// <summary>One of these sets is drawn for each period.</summary>
    [ReorderableListField] private readonly List<RecommendationConstraintSet> m_recommendationConstraintSetList = [];

    [TemplateIDField(typeof(DescriptorTemplate))] private readonly int m_bossDescriptorTID;

    /// <summary>The possible rewards, as the screen lists them.</summary>
    [TemplateIDField(typeof(ICreatesDisplayInfo))] private readonly List<int> m_rewardTemplates = [];

    [TemplateIDField(Required = true)] public int m_startUITID;
    [TemplateIDField] public int m_completeUITID;
    [TemplateIDField(Required = true)] public int m_defeatUITID;
    [TemplateIDField] private readonly int m_boardHUDUITID;

    public CurrencyAmount? EntranceCost => m_entranceCost;
    public IReadOnlyList<DifficultyLevel> DifficultyLevels => m_difficultyLevels;
    public int RollCount => m_rollCount;
    public int RecommendedHeroCount => m_recommendedHeroCount;
    public IReadOnlyList<RecommendationConstraintSet> RecommendationConstraintSetList => m_recommendationConstraintSetList;
    public int BossDescriptorTID => m_bossDescriptorTID;
    public IReadOnlyList<int> Rewards => m_rewardTemplates;

    public int OverrideBoardHUDUITID => m_boardHUDUITID;

    /// <summary>Returns null if the board doesn't belong to the halls, or the event is switched off.</summary>
    public static TwilightHallsActivityTemplate? GetTemplateForBoard(GameSession session, int boardTID) => session.ActivitySettings.Activities
        .Where(entry => entry.Enabled).Select(entry => session.Loader.LoadAsset<ActivityTemplate>(entry.TID))
        .OfType<TwilightHallsActivityTemplate>().FirstOrDefault(halls => halls.IsTwilightHallsBoard(boardTID));

    /// <summary>Opens the final screen between two turns if the session is over.</summary>
    public static void OnEndTurn(BoardGameInstance game)
    {
        if (!game.GameSession.ActivitySaveData.TwilightHallsSessionActive)
            game.QueueAction(new ShowTwilightHallsCompleteUIAction());
    }

    public DifficultyLevel? GetDifficultyLevel(int index) => m_difficultyLevels.ElementAtOrDefault(index);

    public bool IsTwilightHallsBoard(int boardTID) => boardTID != tid.NULL && m_difficultyLevels.Exists(level => level.BoardTID == boardTID);

    /// <summary>Returns how many movement rolls are left in the current session, or were left in the latest one.</summary>
    public int GetRollCurrencyBalance(GameSession? session) =>
        session?.Loader.LoadAsset<BoardTemplate>(GetBoardOfLatestSession(session))?.RollCost is { } cost ? session.GetBalance(cost.ID) : 0;

    public LocalizationText? CombatExitPrompt(LocSettings texts) => texts.TwilightHallsCombatExitPrompt;

    public bool IsBoardUsedInGameMode(GameSession session, BoardTemplate? board) => board is not null && IsTwilightHallsBoard(board.TID);

    /// <returns>Null if there is no session.</returns>
    public EncounterOwner? CreateEncounterOwner(GameSession session) =>
        session.ActivitySaveData is { TwilightHallsSessionActive: true, CurrentTwilightHallsDifficulty: var difficulty }
            && GetDifficultyLevel(difficulty) is { } level
            ? new TwilightHallsEncounterOwner(session, level.BoardTID, difficulty)
            : null;

    public void PerformCustomInitialization(BoardGameInstance game) => game.OnEndTurn += OnEndTurn;

    /// <summary>Returns the rewards of the latest session, once it is over.</summary>
    public override IEnumerable<(int Level, IReadOnlyList<SKUAmount> Rewards)> GetUnclaimedRewards(GameSession session, ActivityInstance instance)
    {
        var data = session.ActivitySaveData;
        if (instance.LastSeenProgress < instance.Progress && GetDifficultyLevel(data.CurrentTwilightHallsDifficulty) is { } level)
            yield return (0, data.TwilightHallsSuccess ? level.SuccessRewards : level.FailRewards);
    }

    /// <summary>Clears the recommended heroes, because each period has others.</summary>
    public override void OnActivityStarted(ActivityState state, ActivityInstance instance) =>
        (state as MORVClientActivityState)?.ApplyUpdateTwilightHallsHeroes(new(TID, null));

    /// <summary>Ends the session after the event, but not in the middle of a turn.</summary>
    public override void CloseSession(PlayerChanges changes)
    {
        var session = changes.Session;
        var isAtPlay = session.GetBoardState(GetBoardOfLatestSession(session))?.CurrentTurn is not null;
        if (!isAtPlay || session.UtcNow > session.ActivityState.GetActivity(TID)?.EndTime + sm_grace)
            EndSession(changes, success: false);
    }

    /// <summary>Returns the board of the current session, or of the latest one if none is active.</summary>
    public int GetBoardOfLatestSession(GameSession session) =>
        GetDifficultyLevel(session.ActivitySaveData.CurrentTwilightHallsDifficulty)?.BoardTID ?? tid.NULL;

    public override int GetBoardOfEndedVisit(GameSession session) =>
        session.ActivitySaveData.TwilightHallsSessionActive ? tid.NULL : GetBoardOfLatestSession(session);

    /// <summary>Ends the session, whose rewards can then be collected once. Does nothing if there is no session.</summary>
    public void EndSession(PlayerChanges changes, bool success)
    {
        var data = changes.Session.ActivitySaveData;
        if (!data.TwilightHallsSessionActive)
            return;
        var reached = data.CurrentTwilightHallsDifficulty;
        if (success && reached > data.HighestCompletedTwilightHallsDifficulty)
            changes.Apply(new ActivityModification_UpdateHighestTwilightHallsDifficulty(TID, reached));
        changes.Apply(new ActivityModification_EndTwilightHallsSession(TID, success));
        changes.RemoveMercenaries(TID, AccountingHelpers.TWILIGHT_HALLS_ENTRY);
        changes.Apply(new ActivityModification_UpdateProgress(TID, success, 1));
    }

    /// <summary>Draws the recommended heroes, those that the player owns first. The set's ranges apply as far as there are enough heroes.</summary>
    public List<int> PickRecommendedHeroes(GameSession session, RandomGenerator random)
    {
        var set = m_recommendationConstraintSetList.Count == 0 ? null : m_recommendationConstraintSetList[random.Next(m_recommendationConstraintSetList.Count)];
        var owned = session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false }).Select(hero => hero.CombatantTID).ToHashSet();
        List<CombatantTemplate> pool =
            [.. session.GameSettings.UnlockableCombatants.Select(session.Loader.Require<CombatantTemplate>)
                .Select(hero => (hero, draw: random.NextDouble())).OrderBy(drawn => (!owned.Contains(drawn.hero.TID), drawn.draw)).Select(drawn => drawn.hero)];
        List<CombatantTemplate> picked = [];
        List<RecommendationConstraint> rules = [.. set?.Constrants.OfType<RecommendationConstraint>() ?? []];
        foreach (var rule in rules)
            Pick(hero => Count(rule) < rule.Range.Min && hero.DescriptorTIDs.Contains(rule.DescriptorTID));
        Pick(hero => set?.MatchesAnyConstraint(hero.DescriptorTIDs) != false);
        Pick(_ => true);
        return picked.ConvertAll(hero => hero.TID);

        int Count(RecommendationConstraint rule) => picked.Count(hero => hero.DescriptorTIDs.Contains(rule.DescriptorTID));

        void Pick(Predicate<CombatantTemplate> isWanted)
        {
            foreach (var hero in pool.Except(picked).ToList())
            {
                if (picked.Count < m_recommendedHeroCount && isWanted(hero)
                    && rules.TrueForAll(rule => !hero.DescriptorTIDs.Contains(rule.DescriptorTID) || Count(rule) < rule.Range.Max))
                    picked.Add(hero);
            }
        }
    }

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_difficultyLevels.DistinctBy(level => level.BoardTID).Count() < m_difficultyLevels.Count)
            report.Error(this, nameof(m_difficultyLevels), "each level needs a board of its own, which tells the game which level is being played");
        if (m_rollCount < 1)
            report.Error(this, nameof(m_rollCount), "must be at least 1, otherwise the walk ends as soon as it begins");
    }

    /// <summary>One difficulty level. The first is open to all, each other one only after the level before it was completed.</summary>
    public sealed class DifficultyLevel : AutoPropertyBase
    {
        [TemplateIDField(typeof(BoardTemplate), Required = true)] private readonly int m_boardTID;

        /// <summary>How many of the dungeons' weekly runes are used, counted from the first.</summary>
        private readonly int m_runeCount;

        [ReorderableListField] public List<SKUAmount> m_successRewards = [];
        [ReorderableListField] public List<SKUAmount> m_failRewards = [];
        [TemplateIDField(typeof(EncounterCardTemplate), Required = true)] private readonly int m_bossEncounterTID;

        public int BoardTID => m_boardTID;
        public int RuneCount => m_runeCount;
        public IReadOnlyList<SKUAmount> SuccessRewards => m_successRewards;
        public IReadOnlyList<SKUAmount> FailRewards => m_failRewards;
        public int BossEncounterTID => m_bossEncounterTID;
    }

    /// <summary>How many of the recommended heroes must have a certain descriptor.</summary>
    public sealed class RecommendationConstraint : AutoPropertyBase
    {
        [TemplateIDField(typeof(DescriptorTemplate), Required = true)] private readonly int m_descriptorTID;
        private readonly Range m_range = new();

        public int DescriptorTID => m_descriptorTID;
        public Range Range => m_range;
    }

    public sealed class RecommendationConstraintSet : AutoPropertyBase
    {
        [ReorderableListField] private readonly List<RecommendationConstraint> m_constraints = [];

        public IReadOnlyList<RecommendationConstraint> Constrants => m_constraints;

        /// <summary>Whether any constraint names one of these descriptors, whatever its range.</summary>
        public bool MatchesAnyConstraint(IReadOnlyList<int>? descriptorList) =>
            descriptorList?.Any(descriptor => descriptor != tid.NULL && m_constraints.Exists(rule => rule?.DescriptorTID == descriptor)) == true;
    }
}
