namespace MORV.Shared;

/// <summary>
/// The lagoon: for some days, a board of its own on which goblins sit on stolen goods. A party that meets the demands of the
/// week pays its way in and has a number of throws. Each goblin that falls makes the goods of the others worth more.
/// </summary>
[CreateETLObjectType("lootlagoonactivity")]
public sealed class LootLagoonActivityTemplate : MORVActivityTemplate, IGameMode, IBoardCustomInitializer
{
    public const string LOOT_LAGOON = "LOOTLAGOON";

    public CurrencyAmount? m_entranceCost;
    [TemplateIDField(typeof(BoardTemplate), Required = true)] public int m_boardTID;

    /// <summary>The throws of one visit, in the currency of the board's own price.</summary>
    public int m_rollCount;

    /// <summary>What the goods are worth, by the number of goblins that fell before. Past the end, the last.</summary>
    public List<float> m_lootScalar = [];

    /// <summary>The place in this list is the goblin's index.</summary>
    [TemplateIDField(typeof(EncounterCardTemplate))] public List<int> m_goblinEncounters = [];

    /// <summary>What each goblin sits on, before the scalar.</summary>
    [ReorderableListField] public List<SKUAmount> m_goblinLootType = [];

    // The demands: classes, elements and factions that the party must bring.
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_partyRequirement = [];
    public int m_partyRequirementCount;

    /// <summary>How often one of them may be demanded.</summary>
    public int m_partyRequirementDuplicateCount = 1;

    public int m_minClassRequirements;
    public int m_minElementRequirements;
    public int m_minFactionRequirements;

    /// <summary>All heroes fight at this level and rank.</summary>
    public SerializedProgressionState? m_partyProgression;

    /// <summary>Whose items are weaker than this gets a warning.</summary>
    public int m_gearWarningAmount;

    [TemplateIDField(Required = true)] public int m_startUITID;
    [TemplateIDField(Required = true)] public int m_completeUITID;
    [TemplateIDField] public int m_boardHUDUITID;

    public CurrencyAmount? EntranceCost => m_entranceCost;
    public int BoardTID => m_boardTID;
    public int RollCount => m_rollCount;
    public IReadOnlyList<int> GoblinEncounters => m_goblinEncounters;
    public IReadOnlyList<SKUAmount> GoblinLootTypes => m_goblinLootType;
    public SerializedProgressionState? PartyProgression => m_partyProgression;
    public int GearWarningAmount => m_gearWarningAmount;
    public int BoardHUDUITID => m_boardHUDUITID;

    public SerializedProgressionState? PlayerOverrideProgression => m_partyProgression;
    public int OverrideBoardHUDUITID => m_boardHUDUITID;

    /// <summary>Null: the board is no lagoon, or its activity is switched off.</summary>
    public static LootLagoonActivityTemplate? GetTemplateForBoard(GameSession? session, int boardTID)
    {
        // PERF: asked whenever a board is entered or visited by a call.
        foreach (var entry in session?.ActivitySettings.Activities ?? [])
        {
            if (entry.Enabled && session!.Loader.LoadAsset<ActivityTemplate>(entry.TID) is LootLagoonActivityTemplate lagoon
                && lagoon.m_boardTID == boardTID)
                return lagoon;
        }
        return null;
    }

    /// <summary>Between two turns the board shows what a fallen goblin has changed, or that the visit is over.</summary>
    public static void OnEndTurn(BoardGameInstance game)
    {
        var session = game.GameSession;
        if (!session.ActivitySaveData.LootLagoonSessionOpen)
            game.QueueAction(new ShowLootLagoonCompleteUIAction());
        else if (session.ActivityState.LootLagoonGoblinSpotlightNeeded)
            game.QueueAction(new SpotlightLootLagoonGoblinsAction());
    }

    public LocalizationText? CombatExitPrompt(LocSettings texts) => texts.m_lootLagoonCombatExitPrompt;

    public bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board) => board.TID == m_boardTID;

    public void PerformCustomInitialization(BoardGameInstance game) => game.OnEndTurn += OnEndTurn;

    public override void CloseSession(PlayerChanges changes)
    {
        if (!changes.Session.ActivitySaveData.LootLagoonSessionOpen)
            return;
        changes.Apply(new ActivityModification_EndLootLagoonSession(TID));
        changes.RemoveMercenaries(TID, AccountingHelpers.LOOT_LAGOON_ENTRY);
    }

    /// <summary>The throws that are left.</summary>
    public int GetRollCurrencyBalance(GameSession? session) =>
        session?.Loader.LoadAsset<BoardTemplate>(m_boardTID)?.RollCost is { } cost ? session.GetBalance(cost.ID) : 0;

    public float GetLootScaler(int numGoblinsDefeated) =>
        m_lootScalar.Count == 0 ? 1 : m_lootScalar[Math.Clamp(numGoblinsDefeated, 0, m_lootScalar.Count - 1)];

    /// <summary>What a goblin's goods are worth after so many others have fallen.</summary>
    public int GetScaledAmount(int amount, int numGoblinsDefeated) => Scale(amount, GetLootScaler(numGoblinsDefeated));

    /// <summary>To the nearest number, halves to the even one.</summary>
    public static int Scale(int amount, float scalar) => (int)MathF.Round(amount * scalar, MidpointRounding.ToEven);

    /// <summary>The demands of one period. The same seed gives all players the same.</summary>
    public List<int> PickPartyRequirements(GameSession session, int seed)
    {
        List<int> picked = [];
        if (m_partyRequirement.Count == 0)
            return picked;

        var settings = session.GameSettings;
        var rng = new SubtractiveRandom(seed);
        int[] counts = [m_minClassRequirements, m_minElementRequirements, m_minFactionRequirements];
        for (var left = m_partyRequirementCount - counts.Sum(); left > 0; left--)
            counts[rng.Next(0, 3)]++;

        PickFromRequirementList(rng, m_partyRequirement.FindAll(settings.IsCombatClassDescriptor), counts[0], picked);
        PickFromRequirementList(rng, m_partyRequirement.FindAll(settings.IsElementDescriptor), counts[1], picked);
        PickFromRequirementList(rng, m_partyRequirement.FindAll(settings.IsFactionDescriptor), counts[2], picked);
        return picked;
    }

    /// <summary>Each hero can meet one demand for each of its descriptors; what is demanded twice needs two heroes.</summary>
    public static bool MeetsPartyRequirements(GameSession? session, IEnumerable<string> characters, IEnumerable<int> requirements)
    {
        if (session is null)
            return false;
        var open = requirements.ToList();
        foreach (var hero in characters.Select(session.GetCombatantSaveData).OfType<CombatantSaveData>())
        {
            foreach (var descriptor in hero.GetTemplate(session.Loader)?.DescriptorTIDs ?? [])
                open.Remove(descriptor);
        }
        return open.Count == 0;
    }

    public override void Check(ContentReport report)
    {
        base.Check(report);
        if (m_goblinLootType.Count != m_goblinEncounters.Count)
            report.Error(this, nameof(m_goblinLootType), "each goblin needs its goods, and each of these its goblin");
        if (m_partyRequirementCount < m_minClassRequirements + m_minElementRequirements + m_minFactionRequirements)
            report.Error(this, nameof(m_partyRequirementCount), "it is less than the demands that each kind has at least");
        if (m_rollCount < 1)
            report.Error(this, nameof(m_rollCount), "without throws the visit ends as it begins");
    }

    // What is used up isn't demanded any more, even if the numbers ask for it.
    private void PickFromRequirementList(SubtractiveRandom rng, List<int> requirementList, int numberToPick, List<int> resultList)
    {
        Dictionary<int, int> counts = [];
        for (; numberToPick > 0 && requirementList.Count > 0; numberToPick--)
        {
            var picked = requirementList[rng.Next(0, requirementList.Count)];
            resultList.Add(picked);
            if ((counts[picked] = counts.GetValueOrDefault(picked) + 1) >= m_partyRequirementDuplicateCount)
                requirementList.Remove(picked);
        }
    }
}
