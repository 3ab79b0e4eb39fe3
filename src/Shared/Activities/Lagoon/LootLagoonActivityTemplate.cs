namespace MORV.Shared;

/// <summary>
/// The loot lagoon: an event with its own board, on which goblins guard stolen loot. A party that meets the period's requirements pays an
/// entrance fee and gets a number of movement rolls. Each defeated goblin makes the loot of the others more valuable.
/// </summary>
[CreateETLObjectType("lootlagoonactivity")]
public sealed class LootLagoonActivityTemplate : MORVActivityTemplate, IGameMode, IBoardCustomInitializer
{
    [PublicAPI] public const string LOOT_LAGOON = "LOOTLAGOON";

    private readonly CurrencyAmount? m_entranceCost;
    [TemplateIDField(typeof(BoardTemplate), Required = true)] private readonly int m_boardTID;

    /// <summary>How many movement rolls a session has. They are paid in the currency that the board itself charges.</summary>
    private readonly int m_rollCount;

    /// <summary>The factor for the loot, by the number of goblins defeated before. The last one applies to all further goblins.</summary>
    public List<float> m_lootScalar = [];

    /// <summary>The goblins' battles. A goblin's index is its position in this list.</summary>
    [TemplateIDField(typeof(EncounterCardTemplate))] private readonly List<int> m_goblinEncounters = [];

    /// <summary>The loot of each goblin, before it is multiplied.</summary>
    [ReorderableListField] private readonly List<SKUAmount> m_goblinLootType = [];

    // The requirements: classes, elements and factions that the party must include.
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_partyRequirement = [];
    public int m_partyRequirementCount;

    /// <summary>How many times the same descriptor may be required.</summary>
    public int m_partyRequirementDuplicateCount = 1;

    public int m_minClassRequirements;
    public int m_minElementRequirements;
    public int m_minFactionRequirements;

    /// <summary>The level and rank at which all heroes fight.</summary>
    public SerializedProgressionState? m_partyProgression;

    /// <summary>Heroes whose items have less power than this get a warning.</summary>
    private readonly int m_gearWarningAmount;

    [TemplateIDField(Required = true)] public int m_startUITID;
    [TemplateIDField(Required = true)] public int m_completeUITID;
    [TemplateIDField] private readonly int m_boardHUDUITID;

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

    /// <summary>Returns null if the board isn't a lagoon, or its event is switched off.</summary>
    public static LootLagoonActivityTemplate? GetTemplateForBoard(GameSession? session, int boardTID)
    {
        // PERF: called whenever a board is entered or a call concerns one, so this is a plain loop.
        foreach (var entry in session?.ActivitySettings.Activities ?? [])
        {
            if (entry.Enabled && session!.Loader.LoadAsset<ActivityTemplate>(entry.TID) is LootLagoonActivityTemplate lagoon
                && lagoon.m_boardTID == boardTID)
                return lagoon;
        }
        return null;
    }

    /// <summary>Between two turns, shows what a defeated goblin has changed, or that the session is over.</summary>
    public static void OnEndTurn(BoardGameInstance game)
    {
        var session = game.GameSession;
        if (!session.ActivitySaveData.LootLagoonSessionOpen)
            game.QueueAction(new ShowLootLagoonCompleteUIAction());
        else if (session.ActivityState.LootLagoonGoblinSpotlightNeeded)
            game.QueueAction(new SpotlightLootLagoonGoblinsAction());
    }

    public LocalizationText? CombatExitPrompt(LocSettings texts) => texts.LootLagoonCombatExitPrompt;

    public bool IsBoardUsedInGameMode(GameSession session, BoardTemplate board) => board.TID == m_boardTID;

    public void PerformCustomInitialization(BoardGameInstance game) => game.OnEndTurn += OnEndTurn;

    public override void CloseSession(PlayerChanges changes)
    {
        if (!changes.Session.ActivitySaveData.LootLagoonSessionOpen)
            return;
        changes.Apply(new ActivityModification_EndLootLagoonSession(TID));
        changes.RemoveMercenaries(TID, AccountingHelpers.LOOT_LAGOON_ENTRY);
    }

    public override int GetBoardOfEndedVisit(GameSession session) => session.ActivitySaveData.LootLagoonSessionOpen ? tid.NULL : m_boardTID;

    /// <summary>Returns how many movement rolls are left.</summary>
    public int GetRollCurrencyBalance(GameSession? session) =>
        session?.Loader.LoadAsset<BoardTemplate>(m_boardTID)?.RollCost is { } cost ? session.GetBalance(cost.ID) : 0;

    public float GetLootScaler(int numGoblinsDefeated) =>
        m_lootScalar.Count == 0 ? 1 : m_lootScalar[Math.Clamp(numGoblinsDefeated, 0, m_lootScalar.Count - 1)];

    /// <summary>Returns the value of a goblin's loot after a number of others have been defeated.</summary>
    public int GetScaledAmount(int amount, int numGoblinsDefeated) => Scale(amount, GetLootScaler(numGoblinsDefeated));

    /// <summary>Rounds to the nearest integer, and halves to the even one.</summary>
    public static int Scale(int amount, float scalar) => (int)MathF.Round(amount * scalar, MidpointRounding.ToEven);

    /// <summary>Draws the requirements of one period. The same seed gives all players the same ones.</summary>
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

    /// <summary>Whether the party meets the requirements. A descriptor that is required twice needs two heroes.</summary>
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
            report.Error(this, nameof(m_goblinLootType), $"needs exactly one entry for each of {nameof(m_goblinEncounters)}");
        if (m_partyRequirementCount < m_minClassRequirements + m_minElementRequirements + m_minFactionRequirements)
            report.Error(this, nameof(m_partyRequirementCount), "must be at least the sum of the minimum class, element and faction requirements");
        if (m_rollCount < 1)
            report.Error(this, nameof(m_rollCount), "must be at least 1, otherwise the visit ends as soon as it begins");
    }

    // A descriptor that has reached its limit isn't picked again, even if that leaves fewer requirements than intended.
    public void PickFromRequirementList(SubtractiveRandom rng, List<int> requirementList, int numberToPick, List<int> resultList)
    {
        Dictionary<int, int> counts = [];
        var available = requirementList.ToList();
        for (; numberToPick > 0 && available.Count > 0; numberToPick--)
        {
            var picked = available[rng.Next(0, available.Count)];
            resultList.Add(picked);
            if ((counts[picked] = counts.GetValueOrDefault(picked) + 1) >= m_partyRequirementDuplicateCount)
                available.Remove(picked);
        }
    }
}
