namespace MORV.Client;

// Commands for the twilight halls: rerolling the recommended heroes, and starting a session at any difficulty.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Starts twilight halls activity")]
    private void StartTwilightHalls() => StartActivityInternal<TwilightHallsActivityTemplate>(_ => RerollTwilightHallsHeroes());

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "Stops the twilight halls activity")]
    private void StopTwilightHalls() => StopActivityInternal<TwilightHallsActivityTemplate>();

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "logs recommended heroes for current twilight halls")]
    private void GetTwilightHallsHeroes()
    {
        if (Activities.GetActiveActivity<TwilightHallsActivityTemplate>() is { } halls)
            Activities.GetTwilightHallsDetails(halls.TID, new CSRActivityNetworkErrorHandler(GetTwilightHallsHeroes), PrintTwilightHallsHeroes);
    }

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "rerolls the recommended heroes for twilight halls")]
    private void RerollTwilightHallsHeroes()
    {
        if (Activities.GetActiveActivity<TwilightHallsActivityTemplate>() is { } halls)
        {
            Activities.CSRRerollTwilightHallsHeroes(
                halls.TID, new CSRActivityNetworkErrorHandler(RerollTwilightHallsHeroes), PrintTwilightHallsHeroes);
        }
    }

    [CSRCommand(m_category = ACTIVITY, m_docsURL = DOC_URL, m_description = "starts a new twilight halls session at the specified difficulty")]
    private void StartTwilightHallsSession(
        [CSRParameterIntRange(0, 4)] int difficulty,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant1,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant2,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant3,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant4,
        [CSRParameterOption(typeof(CSRCommands), nameof(SavedCombatantIDValues))] CombatantSaveData? combatant5)
    {
        CombatantSaveData?[] party = [combatant1, combatant2, combatant3, combatant4, combatant5];
        if (Activities.GetActiveActivity<TwilightHallsActivityTemplate>()?.Template is not TwilightHallsActivityTemplate halls)
        {
            CSR.SubSys.Error("Twilight Halls activity must be started before a twilight halls session can be started");
            return;
        }
        Activities.StartTwilightHallsSession(
            halls.TID, difficulty, [.. party.Select(GetInventoryID)],
            new CSRActivityNetworkErrorHandler(
                () => StartTwilightHallsSession(difficulty, combatant1, combatant2, combatant3, combatant4, combatant5)),
            () => EnterTwilightHalls(halls, difficulty));
    }

    /// <summary>Enters the halls after a session was requested. If the service has refused it, the player stays where they are.</summary>
    private static void EnterTwilightHalls(TwilightHallsActivityTemplate halls, int difficulty)
    {
        var data = Session.ActivitySaveData;
        if (!data.TwilightHallsSessionActive || data.CurrentTwilightHallsDifficulty != difficulty
            || halls.GetDifficultyLevel(difficulty) is not { } level)
        {
            return;
        }
        PlayerDataManager.Instance.QueueBoardResync(level.BoardTID);
        new TwilightHallsOnScreen(halls).EnterTwilightHalls(difficulty);
    }

    private static void PrintTwilightHallsHeroes(GetTwilightHallsDetailsResponse? answer)
    {
        foreach (var (index, heroTID) in (answer?.Heroes ?? []).Index())
        {
            if (Session.Loader.LoadAsset<CombatantTemplate>(heroTID) is not { } hero)
                continue;
            var descriptors = hero.DescriptorTIDs.Select(Session.Loader.LoadAsset<DescriptorTemplate>).ToList();
            CSR.SubSys.Status($"Recommended Hero[{index}]  = {hero.name} Class = {NameOf<CombatClassDescriptor>()}"
                + $" Rarity = {NameOf<RarityDescriptorTemplate>()}");

            string NameOf<T>() where T : DescriptorTemplate => descriptors.OfType<T>().FirstOrDefault()?.name ?? "<NONE>";
        }
    }
}
