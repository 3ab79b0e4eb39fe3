namespace MORV.Shared;

/// <summary>
/// The twilight halls: for some days, a corridor that leads past trials and foes to a boss. Each depth has a board of its own, opens
/// the next one, and adds runes to its battles. Some heroes are asked for by name, and each of them can answer one trial.
/// </summary>
[CreateETLObjectType("twilighthallsactivity")]
public sealed class TwilightHallsActivityTemplate : MORVActivityTemplate, IGameMode, IBoardCustomInitializer
{
    /// <summary>A battle that was begun in time may end so much later.</summary>
    private static readonly TimeSpan sm_grace = TimeSpan.FromMinutes(15);

    public CurrencyAmount? m_entranceCost;
    [ReorderableListField] public List<DifficultyLevel> m_difficultyLevels = [];

    /// <summary>The throws of one walk, in the currency of the board's own price.</summary>
    public int m_rollCount;

    public int m_recommendedHeroCount;

    /// <summary>One of them is drawn for each period.</summary>
    [ReorderableListField] public List<RecommendationConstraintSet> m_recommendationConstraintSetList = [];

    [TemplateIDField(typeof(DescriptorTemplate))] public int m_bossDescriptorTID;

    /// <summary>What can be won there, as the screen lists it.</summary>
    [TemplateIDField] public List<int> m_rewardTemplates = [];

    [TemplateIDField(Required = true)] public int m_startUITID;
    [TemplateIDField] public int m_completeUITID;
    [TemplateIDField(Required = true)] public int m_defeatUITID;
    [TemplateIDField] public int m_boardHUDUITID;

    public CurrencyAmount? EntranceCost => m_entranceCost;
    public IReadOnlyList<DifficultyLevel> DifficultyLevels => m_difficultyLevels;
    public int RollCount => m_rollCount;
    public int RecommendedHeroCount => m_recommendedHeroCount;
    public IReadOnlyList<RecommendationConstraintSet> RecommendationConstraintSetList => m_recommendationConstraintSetList;
    public int BossDescriptorTID => m_bossDescriptorTID;
    public IReadOnlyList<int> Rewards => m_rewardTemplates;

    public int OverrideBoardHUDUITID => m_boardHUDUITID;

    /// <summary>Null: the board isn't one of the halls, or these are switched off.</summary>
    public static TwilightHallsActivityTemplate? GetTemplateForBoard(GameSession session, int boardTID) => session.ActivitySettings.Activities
        .Where(entry => entry.Enabled).Select(entry => session.Loader.LoadAsset<ActivityTemplate>(entry.TID))
        .OfType<TwilightHallsActivityTemplate>().FirstOrDefault(halls => halls.IsTwilightHallsBoard(boardTID));

    /// <summary>Between two turns: the walk may be over.</summary>
    public static void OnEndTurn(BoardGameInstance game)
    {
        if (!game.GameSession.ActivitySaveData.TwilightHallsSessionActive)
            game.QueueAction(new ShowTwilightHallsCompleteUIAction());
    }

    public DifficultyLevel? GetDifficultyLevel(int index) => m_difficultyLevels.ElementAtOrDefault(index);

    public bool IsTwilightHallsBoard(int boardTID) => boardTID != tid.NULL && m_difficultyLevels.Exists(level => level.BoardTID == boardTID);

    /// <summary>The throws that are left in the walk that runs, or was last.</summary>
    public int GetRollCurrencyBalance(GameSession? session) =>
        session?.Loader.LoadAsset<BoardTemplate>(GetDifficultyLevel(session.ActivitySaveData.CurrentTwilightHallsDifficulty)?.BoardTID ?? tid.NULL)
            ?.RollCost is { } cost ? session.GetBalance(cost.ID) : 0;

    public LocalizationText? CombatExitPrompt(LocSettings texts) => texts.m_twilightHallsCombatExitPrompt;

    public bool IsBoardUsedInGameMode(GameSession session, BoardTemplate? board) => board is not null && IsTwilightHallsBoard(board.TID);

    /// <returns>Null: nobody is walking the halls.</returns>
    public EncounterOwner? CreateEncounterOwner(GameSession session) =>
        session.ActivitySaveData is { TwilightHallsSessionActive: true, CurrentTwilightHallsDifficulty: var difficulty }
            && GetDifficultyLevel(difficulty) is { } level
            ? new TwilightHallsEncounterOwner(session, level.BoardTID, difficulty)
            : null;

    public void PerformCustomInitialization(BoardGameInstance game) => game.OnEndTurn += OnEndTurn;

    /// <summary>For the last walk, if it is over.</summary>
    public override IEnumerable<(int Level, IReadOnlyList<SKUAmount> Rewards)> GetUnclaimedRewards(GameSession session, ActivityInstance instance)
    {
        var data = session.ActivitySaveData;
        if (instance.LastSeenProgress < instance.Progress && GetDifficultyLevel(data.CurrentTwilightHallsDifficulty) is { } level)
            yield return (0, data.TwilightHallsSuccess ? level.SuccessRewards : level.FailRewards);
    }

    /// <summary>Each period asks for other heroes.</summary>
    public override void OnActivityStarted(ActivityState state, ActivityInstance instance) =>
        (state as MORVClientActivityState)?.ApplyUpdateTwilightHallsHeroes(new(TID, null));

    /// <summary>The doors shut behind the last battle, not in the midst of it.</summary>
    public override void CloseSession(PlayerChanges changes)
    {
        var (session, data) = (changes.Session, changes.Session.ActivitySaveData);
        var isAtPlay = session.GetBoardState(GetDifficultyLevel(data.CurrentTwilightHallsDifficulty)?.BoardTID ?? tid.NULL)?.m_currentTurn is not null;
        if (!isAtPlay || session.UtcNow > session.ActivityState.GetActivity(TID)?.EndTime + sm_grace)
            EndSession(changes, success: false);
    }

    /// <summary>From then on the walk can be paid, once. Does nothing when none runs.</summary>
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

    /// <summary>Whoever the player has comes first. The ranges of the set hold as far as there are such heroes.</summary>
    public List<int> PickRecommendedHeroes(GameSession session, RandomGenerator random)
    {
        var set = m_recommendationConstraintSetList.Count == 0 ? null : m_recommendationConstraintSetList[random.Next(m_recommendationConstraintSetList.Count)];
        var owned = session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false }).Select(hero => hero.m_combatantTID).ToHashSet();
        List<CombatantTemplate> pool =
            [.. session.GameSettings.m_unlockableCombatants.Select(session.Loader.Require<CombatantTemplate>)
                .Select(hero => (hero, draw: random.NextDouble())).OrderBy(drawn => (!owned.Contains(drawn.hero.TID), drawn.draw)).Select(drawn => drawn.hero)];
        List<CombatantTemplate> picked = [];
        foreach (var rule in set?.Constrants ?? [])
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
                    && (set?.Constrants ?? []).All(rule => !hero.DescriptorTIDs.Contains(rule.DescriptorTID) || Count(rule) < rule.Range.Max))
                    picked.Add(hero);
            }
        }
    }

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_difficultyLevels.DistinctBy(level => level.BoardTID).Count() < m_difficultyLevels.Count)
            report.Error(this, nameof(m_difficultyLevels), "each depth needs a board of its own: it tells which depth is played");
        if (m_rollCount < 1)
            report.Error(this, nameof(m_rollCount), "without throws the walk ends as it begins");
    }

    /// <summary>One depth. The first is open to all, each other to whoever has been through the one before.</summary>
    public sealed class DifficultyLevel : AutoPropertyBase
    {
        [TemplateIDField(typeof(BoardTemplate), Required = true)] public int m_boardTID;

        /// <summary>Of the dungeons' runes of the week, the first so many.</summary>
        public int m_runeCount;

        [ReorderableListField] public List<SKUAmount> m_successRewards = [];
        [ReorderableListField] public List<SKUAmount> m_failRewards = [];
        [TemplateIDField(typeof(EncounterCardTemplate), Required = true)] public int m_bossEncounterTID;

        public int BoardTID => m_boardTID;
        public int RuneCount => m_runeCount;
        public IReadOnlyList<SKUAmount> SuccessRewards => m_successRewards;
        public IReadOnlyList<SKUAmount> FailRewards => m_failRewards;
        public int BossEncounterTID => m_bossEncounterTID;
    }

    /// <summary>How many of the recommended heroes have a descriptor.</summary>
    public sealed class RecommendationConstraint : AutoPropertyBase
    {
        [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_descriptorTID;
        public Range m_range = new();

        public int DescriptorTID => m_descriptorTID;
        public Range Range => m_range;
    }

    public sealed class RecommendationConstraintSet : AutoPropertyBase
    {
        [ReorderableListField] public List<RecommendationConstraint> m_constraints = [];

        public IReadOnlyList<RecommendationConstraint> Constrants => m_constraints;

        /// <summary>However many there may be of it.</summary>
        public bool MatchesAnyConstraint(IReadOnlyList<int>? descriptorList) =>
            descriptorList?.Any(descriptor => descriptor != tid.NULL && m_constraints.Exists(rule => rule?.DescriptorTID == descriptor)) == true;
    }
}
