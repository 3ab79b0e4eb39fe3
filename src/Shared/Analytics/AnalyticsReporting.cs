using Newtonsoft.Json.Linq;

namespace MORV.Shared;

/// <summary>
/// Has a method for each analytics event, which puts the values into the order that the event's format requires. A session without this
/// object, as on the service, reports nothing.
/// </summary>
/// <param name="logEvent">Takes the name of the event and its values.</param>
public sealed partial class AnalyticsReporting(Action<string, object[]> logEvent)
{
    public const string COMBAT = "COMBAT";
    public const string CHARACTER_EQUIPPED = "CHARACTEREQUIPPED";
    public const string STASH_ROLL = "STASHROLL";
    public const string TILE_LAND = "TILE_LAND_V2";
    public const string TILE_WALK = "TILE_WALK";
    public const string ITEM_INVESTMENT = "ITEM_INVESTMENT";
    public const string ERROR_MESSAGE = "ERRORMESSAGE";
    public const string PLAYER_INVESTMENT = "PLAYER_INVESTMENT";
    public const string VIP_INVESTMENT = "VIP_INVESTMENT";
    public const string TUTORIAL_SERVICE_PROGRESS = "TUTORIAL_SERVICE_PROGRESS";
    public const string REQUEST_QUEUE = "REQUESTQUEUE";
    public const string PVP_LEAGUE = "PVP_LEAGUE";
    public const string PVP_RANKPOINTS = "PVP_RANKPOINTS";
    public const string VIDEO_REWARD = "VIDEO_REWARD";
    public const string APPEARANCE_CUSTOMIZATION = "APPEARANCE_CUSTOMIZATION";
    public const string SKILL_CHECK_TILE = "SKILL_CHECK_TILE";
    public const string GUILD_MEMBERSHIP = "GUILD_MEMBERSHIP";
    public const string GOAL_CATEGORY_RESET = "GOAL_CATEGORY_RESET";
    public const string STORE_LOAD = "STORE_LOAD";
    public const string STORE_POPULATED = "STORE_POPULATED";
    public const string PVPTOURNAMENT_TROPHYCOUNT = "PVPTOURNAMENT_TROPHYCOUNT";
    public const string PVPTOURNAMENT_FINISH = "PVPTOURNAMENT_FINISH";
    public const string PVPTOURNAMENT_SEASON_FINISH = "PVPTOURNAMENT_SEASON_FINISH";
    [PublicAPI] public const string BUY_TALENT = "TALENT";
    [PublicAPI] public const string RESET_TALENTS = "TALENT_RESET";

    /// <param name="damagePercentage">If the player didn't win, how much of the enemies' health is gone, from 0 to 1.</param>
    /// <param name="playerActed">Whether every hero has used a skill. <paramref name="enemyActed"/> is the same for the enemies.</param>
    /// <param name="powerMatch">Whether both teams were as strong as the service expected.</param>
    public void SubmitCombat(
        string action, string combatType, string battleGUID, int encounterTID, int playerPower, int opponentPower, string result,
        int clearedWaves, float damagePercentage, int abilitiesUsed, float combatTime, int playerTurns, int enemyTurns,
        float highestPlaySpeed, bool autoPlay, JObject? gameDetails, bool playerActed, bool enemyActed, bool powerMatch) => Log(
        COMBAT, action, combatType, battleGUID, encounterTID, playerPower, result, clearedWaves, damagePercentage, abilitiesUsed, combatTime,
        playerTurns, highestPlaySpeed, Flag(autoPlay), Text(gameDetails), opponentPower, enemyTurns, Flag(playerActed), Flag(enemyActed),
        Flag(powerMatch));

    /// <param name="skillLevels">The levels of the hero's three skills.</param>
    public void SubmitCharacterEquipped(
        string battleGUID, int combatantTID, int powerRating, int level, int stars, int position, string rawStats, string gearStats,
        (int First, int Second, int Third) skillLevels, string talentStats, string talents, string team, string dice, string gear,
        long damageDealt, long damageTaken, long healingGiven) => Log(
        CHARACTER_EQUIPPED, battleGUID, combatantTID, powerRating, level, stars, position, rawStats, gearStats, skillLevels.First,
        skillLevels.Second, skillLevels.Third, talents, talentStats, team, dice, gear, damageDealt, damageTaken, healingGiven);

    [PublicAPI]
    public void SubmitItemInvestment(
        int itemTID, string inventoryID, string itemType, string actionType, int oldValue, int newValue, JObject? gameDetails,
        string transRefNum, string source, int sourceTID) => SubmitItemInvestment(
        itemTID, inventoryID, itemType, actionType, oldValue, newValue, Text(gameDetails), transRefNum, source, sourceTID);

    public void SubmitItemInvestment(
        int itemTID, string inventoryID, string itemType, string actionType, int oldValue, int newValue, string gameDetails,
        string transRefNum, string source, int sourceTID) => Log(
        ITEM_INVESTMENT, itemTID, itemType, inventoryID, actionType, oldValue, newValue, gameDetails, transRefNum, source, sourceTID);

    public void SubmitTileLand(
        string turnID, int boardTID, int tileTID, int tileIndex, int rollResult, RollType rollType, int inventoryCardTID,
        JObject? gameDetails) =>
        Log(TILE_LAND, turnID, boardTID, tileTID, tileIndex, rollResult, (int)rollType, inventoryCardTID, Text(gameDetails));

    /// <param name="startTileIndex">-1 if the token isn't on any tile. The format is unsigned, so -1 is sent as the largest number.</param>
    public void SubmitTileWalk(
        int boardTID, int storyStepIndex, int startTileIndex, RollType rollType, int moveAmount, JObject? gameDetails, string turnID) => Log(
        TILE_WALK, boardTID, unchecked((uint)storyStepIndex), unchecked((uint)startTileIndex), (int)rollType, moveAmount, Text(gameDetails),
        turnID);

    [PublicAPI]
    public void SubmitStashRoll(string guid, int rollsMade, int rollResult, int itemTID, JObject? gameDetails) =>
        Log(STASH_ROLL, guid, rollsMade, rollResult, itemTID, Text(gameDetails));

    [PublicAPI]
    public void SubmitPlayerInvestment(int oldLevel, int newLevel, int oldXP, int newXP, JObject? gameDetails) =>
        Log(PLAYER_INVESTMENT, oldLevel, newLevel, oldXP, newXP, Text(gameDetails));

    public void SubmitVipInvestment(int oldLevel, int newLevel, int oldXP, int newXP, string action, JObject? gameDetails) =>
        Log(VIP_INVESTMENT, oldLevel, newLevel, oldXP, newXP, action, Text(gameDetails));

    [PublicAPI]
    public void SubmitTutorialServiceProgress(string tutorialName, int tutorialTID, string action, JObject? gameDetails) =>
        Log(TUTORIAL_SERVICE_PROGRESS, tutorialName, tutorialTID, action, Text(gameDetails));

    [PublicAPI]
    public void SubmitVideoReward(int rewardTID, string sessionID, string adType, bool success) =>
        Log(VIDEO_REWARD, rewardTID, sessionID, adType, Flag(success));

    [PublicAPI]
    public void SubmitAppearanceCustomization(int customizationTID, string type) => Log(APPEARANCE_CUSTOMIZATION, customizationTID, type);

    public void SubmitPvPLeague(int oldLeagueTID, int newLeagueTID) => Log(PVP_LEAGUE, oldLeagueTID, newLeagueTID);

    public void SubmitPvPRankPoints(long delta, string battleGUID, long total) => Log(PVP_RANKPOINTS, delta, battleGUID, total);

    public void SubmitPvPTournamentTrophyCount(long delta, string battleGUID, long total, int hostTID) =>
        Log(PVPTOURNAMENT_TROPHYCOUNT, delta, battleGUID, total, hostTID);

    [PublicAPI]
    public void SubmitSkillCheck(int tileTID, int combatantTID, bool factionMet, bool classMet, bool elementMet) =>
        Log(SKILL_CHECK_TILE, tileTID, combatantTID, Flag(factionMet), Flag(classMet), Flag(elementMet));

    [PublicAPI]
    public void SubmitGuildMembership(
        string guildID, int guildLevel, string recruitment, int memberCount, string actionDetail, int currentXP, int amountEarned) =>
        Log(GUILD_MEMBERSHIP, guildID, guildLevel, recruitment, memberCount, actionDetail, currentXP, amountEarned);

    [PublicAPI]
    public void SubmitGoalCategoryReset(string goalCategory) => Log(GOAL_CATEGORY_RESET, goalCategory);

    /// <summary>Returns the details as events carry them: compact JSON, or "{}" for null.</summary>
    public static string Text(JObject? gameDetails) => gameDetails?.ToString(Formatting.None) ?? "{}";

    // The formats have no booleans.
    private static int Flag(bool value) => value ? 1 : 0;

    private void Log(string type, params object[] values) => logEvent(type, values);
}
