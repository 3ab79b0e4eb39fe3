using System.Text;

namespace MORV.Client;

// Commands for dungeons: their state, any of their fights, and more attempts.
public sealed partial class CSRCommands
{
    private const string DUNGEON = "Dungeon";

    private static AssetLoader Loader => Session.Loader;

    private static IEnumerable<CSRParameterValue> ResetDungeonDailyAttemptsAdditionalDungeonTIDs() => [new(tid.NULL, "Attempt All")];

    private static IEnumerable<CSRParameterValue> DungeonTIDsThatAllowBonusAttemptPurchases() =>
        Session.DungeonSettings.Dungeons.Select(Loader.LoadAsset<DungeonTemplate>).OfType<DungeonTemplate>()
            .Where(dungeon => dungeon.Type is not null && SellsAttempts(dungeon)).Select(dungeon => new CSRParameterValue(dungeon.TID, dungeon.name));

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL,
        m_description = "Loads into the combat for the given dungeon ancd difficulty level regardless of unlocked status")]
    private void TestDungeon([CSRParameterTID(typeof(DungeonTemplate))] int dungeonTID, [CSRParameterIntRange(0, 10)] int difficultyLevel)
    {
        if (DungeonHelpers.CreateDebugDungeonCombatInitInfo(dungeonTID, difficultyLevel, isTest: true) is { } setUp)
            GameManager.Instance.SetNextPhase(new CombatPhase(setUp));
    }

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL, m_description = "Lists all Dungeons and their locked status")]
    private void ListDungeons()
    {
        if (Session.DungeonSettings.Dungeons is not { Count: > 0 } dungeons)
        {
            CSR.SubSys.Error("No Hero Arenas available!");
            return;
        }
        var text = new StringBuilder($"Next Dungeons Reset Times: {Session.DungeonsResetTime.ToLocalTime()}\nHero Arena List\n");
        foreach (var dungeonTID in dungeons)
        {
            if (Loader.LoadAsset<DungeonTemplate>(dungeonTID) is { } dungeon)
                PrintDungeonInfo(Session, dungeon, text);
            else
                text.Append($"\tMissing Dungeon TID: {dungeonTID}\n");
        }
        CSR.SubSys.Status($"{text}");
    }

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL,
        m_description = "Attempts to enter a dungeon difficulty level (will check unlocked status and spend appropriate currency")]
    private void EnterDungeonDifficultyLevel(
        [CSRParameterTID(typeof(DungeonTemplate))] int dungeonTID, [CSRParameterIntRange(0, 10)] int difficultyLevel)
    {
        if (DungeonHelpers.CreateDebugDungeonCombatInitInfo(dungeonTID, difficultyLevel, isTest: false) is { } setUp)
        {
            PlayerDataManager.Instance.EnterDungeonDifficultyLevel(setUp, EnterDungeonDifficultyLevelResponseHandler,
                new CSRNetworkErrorHandler(() => EnterDungeonDifficultyLevel(dungeonTID, difficultyLevel)));
        }
    }

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL, m_description = "Sets a specific dungeon's highest difficulaty level")]
    private void SetDungeonHighestDifficultyLevel(
        [CSRParameterTID(typeof(DungeonTemplate))] int dungeonTID, [CSRParameterIntRange(0, 100)] int difficultyLevel)
    {
        if (AssetCacher.Instance.CacheAsset<DungeonTemplate>(dungeonTID) is not null)
        {
            PlayerDataManager.Instance.CSRSetDungeonHighestDifficultyLevel(dungeonTID, difficultyLevel,
                new CSRNetworkErrorHandler(() => SetDungeonHighestDifficultyLevel(dungeonTID, difficultyLevel)));
        }
    }

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL, m_description = "Auto wins a dungeon difficulty level if it is allowed")]
    private void AutoWinDungeonDifficultyLevel(
        [CSRParameterTID(typeof(DungeonTemplate))] int dungeonTID, [CSRParameterIntRange(0, 10)] int difficultyLevel)
    {
        if (Loader.LoadAsset<DungeonTemplate>(dungeonTID) is not { } dungeon)
        {
            CSR.SubSys.Error($"Failed to load DungeonTemplate for TID: {dungeonTID}");
            return;
        }
        if (dungeon.GetDifficultyLevel(difficultyLevel, Loader) is not { } level)
        {
            CSR.SubSys.Error($"Failed to load DifficultyLevel for Dungeon: {dungeonTID} at index: {difficultyLevel}");
            return;
        }
        if (dungeon.CreateEncounterOwner(Session, difficultyLevel) is not { } owner)
            return;
        PlayerDataManager.Instance.ProcessEncounterResults(level.TID, EncounterResultType.AutoWin, owner, summary: null, outcome =>
        {
            if (outcome.Rewards.Count > 0)
            {
                CombatSummaryUI.OpenUI(
                    outcome.Rewards, outcome.TalentModifications, combat: null, owner, nextLevel: null, isWin: true, outcome.ValidationPassed,
                    onContinue: null);
            }
        }, new CSRNetworkErrorHandler(() => AutoWinDungeonDifficultyLevel(dungeonTID, difficultyLevel)));
    }

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL, m_description = "Forces reset of daily attempts for a dungeon.")]
    private void ResetDungeonDailyAttempts(
        [CSRParameterTID(typeof(DungeonTemplate), typeof(CSRCommands), nameof(ResetDungeonDailyAttemptsAdditionalDungeonTIDs))]
        int dungeonTID = tid.NULL) =>
        PlayerDataManager.Instance.CSRResetDungeonDailyAttempts(
            dungeonTID, new CSRNetworkErrorHandler(() => ResetDungeonDailyAttempts(dungeonTID)));

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL, m_description = "Forces reset of daily attempts for all dungeons.")]
    private void ResetAllDungeonDailyAttempts() => ResetDungeonDailyAttempts();

    /// <param name="dungeonTID">The id of the rune set.</param>
    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL,
        m_description = "Sets the active runeset for rotating dungeons (for this gamesession only)")]
    private void SetActiveRuneSet([CSRParameterTID(typeof(DungeonRuneSet))] int dungeonTID)
    {
        if (Loader.LoadAsset<DungeonRuneSet>(dungeonTID) is null)
            CSR.SubSys.Error($"Failed to load dungeon rune set with TID: {dungeonTID}");
        else
            RotatingDungeonRuneManager.Instance.CSRSetActiveRuneSet(dungeonTID);
    }

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL,
        m_description = "Clears the CSR override for the current runeset for rotating dungeons.")]
    private void ClearCSRRuneSet() => RotatingDungeonRuneManager.Instance.CSRClearActiveRuneSet();

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL,
        m_description = "Sets if we should encforce dungeon scheduling (for this gamesession only)")]
    private void EnforceDungeonSchedule([CSRParameterBool] bool enforce) =>
        RotatingDungeonRuneManager.Instance.CSREnforceDungeonSchedule = enforce;

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL, m_description = "Enable all dungeons.")]
    private void OpenAllDungeons([CSRParameterBool] bool enable) =>
        PlayerDataManager.Instance.CSROpenAllDungeons(enable, new CSRNetworkErrorHandler(() => OpenAllDungeons(enable)));

    [CSRCommand(m_category = DUNGEON, m_docsURL = DOC_URL, m_description =
        "Purchases a schedule exemption for the dungeon.  allowing it to be available outside its normal schedule")]
    private void PurchaseDungeonBonusAttempt(
        [CSRParameterTID(typeof(DungeonTemplate), typeof(CSRCommands), nameof(DungeonTIDsThatAllowBonusAttemptPurchases))] int dungeonTID)
    {
        var dungeon = Loader.LoadAsset<DungeonTemplate>(dungeonTID);
        var refusal = dungeon is null ? "Dungeon not found."
            : dungeon.Type is null ? "Dungeon does not specify a type."
            : !SellsAttempts(dungeon) ? "Dungeon does not support purchasing schedule exemptions."
            : null;
        if (refusal is not null)
        {
            CSR.SubSys.Error($"Cannot purchase schedule exemption for dungeon.  {refusal} : DungeonTID={dungeonTID}");
            return;
        }
        PlayerDataManager.Instance.PurchaseDungeonBonusAttempt(
            dungeonTID, answer => PurchaseDungeonBonusAttemptHandler(answer, dungeon!),
            new CSRNetworkErrorHandler(() => PurchaseDungeonBonusAttempt(dungeonTID)));
    }

    private static bool SellsAttempts(DungeonTemplate dungeon) =>
        dungeon is { BonusAttemptCost: not null, BonusAttemptsGainedFromPurchase: >= 1 };

    private static void EnterDungeonDifficultyLevelResponseHandler(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus errorCode)
    {
        if (errorCode == PlayerDataResponseStatus.None)
            GameManager.Instance.SetNextPhase(new CombatPhase(initInfo));
        else
            CSR.SubSys.Error($"error returned on starting dungeon: {errorCode}");
    }

    /// <summary>Prints the new number of attempts.</summary>
    private static void PurchaseDungeonBonusAttemptHandler(InventoryModifyingResponseMessage response, DungeonTemplate template)
    {
        var text = new StringBuilder();
        PrintDungeonInfo(Session, template, text);
        CSR.SubSys.Status($"{text}");
    }

    /// <summary>Appends one line about the dungeon.</summary>
    private static void PrintDungeonInfo(GameSession session, DungeonTemplate template, StringBuilder text)
    {
        text.Append($"\t{template.TID}\t{template.DisplayName?.Text}\tType: {template.Type?.Name}\tUnlocked: {template.IsUnlocked(session)}\t\t");
        if (session.GetDungeonGroupSaveData(template) is not { } saved)
        {
            text.Append("no save data\n");
            return;
        }
        var last = template.DifficultyLevelCount - 1;
        text.Append($"Daily Attempts: {session.GetStandardOrBonusAttemptsRemainingForDungeon(template)}/{template.GetMaxAttempts(session)}\t");
        text.Append($"Highest Unlocked Difficuly: {Math.Min(saved.HighestUnlockedDifficultyLevel, last)}/{last}\t");
        text.Append($"AutoWinnableDifficulties: [{string.Join(", ", saved.AutoWinnableDifficulties)}]\n");
    }
}
