namespace MORV.Client;

// Wins a dungeon's level at once, or any encounter whose mode allows it. The caller first checks whether the player may do this, and the
// service checks it again.
public static partial class DungeonHelpers
{
    /// <summary>Wins the dungeon's level at that index.</summary>
    /// <inheritdoc cref="SendAutoWin"/>
    public static void AutoWinDungeonDifficultyLevel(
        DungeonTemplate dungeonTemplate, int difficultyLevel, Action? onAutoWinSuccess = null, Func<bool>? canAfford = null,
        Action? onCannotAfford = null, Action? onFail = null)
    {
        if (dungeonTemplate.GetDifficultyLevel(difficultyLevel, Session.Loader) is { } level)
            AutoWinDungeonDifficultyLevel(dungeonTemplate, level, onAutoWinSuccess, canAfford, onCannotAfford, onFail);
        else
            onFail?.Invoke();
    }

    /// <inheritdoc cref="SendAutoWin"/>
    public static void AutoWinDungeonDifficultyLevel(
        DungeonTemplate dungeonTemplate, DungeonDifficultyLevelTemplate difficultyTemplate, Action? onAutoWinSuccess = null,
        Func<bool>? canAfford = null, Action? onCannotAfford = null, Action? onFail = null)
    {
        var owner = dungeonTemplate.CreateEncounterOwner(Session, dungeonTemplate.GetDifficultyIndex(difficultyTemplate.TID));
        SendAutoWin(difficultyTemplate.TID, owner, onAutoWinSuccess, canAfford, onCannotAfford, onFail);
    }

    /// <param name="onAutoWinSuccess">Called when the rewards are on the screen.</param>
    /// <param name="canAfford">Called before the first request and each retry.</param>
    /// <param name="onFail">Also called after <paramref name="onCannotAfford"/>, and when there were no rewards.</param>
    public static void SendAutoWin(
        int encounterTID, EncounterOwner? owner, Action? onAutoWinSuccess = null, Func<bool>? canAfford = null, Action? onCannotAfford = null,
        Action? onFail = null)
    {
        if (owner is null || canAfford?.Invoke() == false)
        {
            onCannotAfford?.Invoke();
            onFail?.Invoke();
            return;
        }

        PlayerDataManager.Instance.ProcessEncounterResults(
            encounterTID, EncounterResultType.AutoWin, owner, summary: null, outcome =>
        {
            if (outcome.Rewards.Count == 0)
            {
                onFail?.Invoke();
                return;
            }
            RewardsUI.OpenUI(outcome.Rewards, RewardsUI.Type.Victory, encounterOwner: owner as DungeonEncounterOwner);
            onAutoWinSuccess?.Invoke();
        }, new OnCancelOnlyReloadNetworkErrorHandler(
            () => SendAutoWin(encounterTID, owner, onAutoWinSuccess, canAfford, onCannotAfford, onFail),
            PlayerDataResponseStatus.AttemptsExhausted), onFail);
    }

    /// <summary>Creates a developer's battle on a dungeon's level, with the team that last fought there.</summary>
    /// <param name="isTest">Whether the battle is free and isn't reported to the service.</param>
    /// <returns>Null if there is no such level.</returns>
    public static CombatPhaseInitInfo? CreateDebugDungeonCombatInitInfo(int dungeonTID, int difficultyIndex, bool isTest)
    {
        var dungeon = Session.Loader.LoadAsset<DungeonTemplate>(dungeonTID);
        if (dungeon?.GetDifficultyLevel(difficultyIndex, Session.Loader) is not { } level)
            return null;
        EncounterOwner? owner = isTest ? DebugEncounterOwner.Instance : dungeon.CreateEncounterOwner(Session, difficultyIndex);
        return CombatPhaseInitInfo.CreateDungeonInitInfo(
            Session, dungeon, difficultyIndex, level, [.. Session.GetTeamByType(dungeonTID) ?? []], owner);
    }
}
