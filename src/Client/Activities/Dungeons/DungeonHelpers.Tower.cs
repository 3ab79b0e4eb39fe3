namespace MORV.Client;

/// <summary>Wins dungeon levels, encounters and tower floors without fighting, and shows the rewards.</summary>
public static partial class DungeonHelpers
{
    /// <param name="team">The inventory ids of the heroes who receive the talent points. May be empty.</param>
    /// <param name="canAfford">Called again before each retry.</param>
    /// <param name="onFail">Called whenever it doesn't succeed, whatever the reason.</param>
    public static void SendTowerAutoWin(
        IReadOnlyList<string> team, int startingFloor, Action? onAutoWinSuccess, Func<bool>? canAfford, Action? onCannotAfford, Action? onFail,
        Action? onRewardsClosed)
    {
        if (canAfford?.Invoke() == false)
        {
            onCannotAfford?.Invoke();
            onFail?.Invoke();
            return;
        }

        var errors = new TowerEntranceNetworkErrorHandler(SendAgain, reloadsIfDeclined: false, PlayerDataResponseStatus.AttemptsExhausted);
        PlayerDataManager.Instance.ProcessTowerAutoWinResults(team, startingFloor, (rewards, talents) =>
        {
            if (DisplayTalentRewards(team, rewards, talents, onRewardsClosed))
                onAutoWinSuccess?.Invoke();
            else
                onFail?.Invoke();
        }, errors, onFail);

        void SendAgain() => SendTowerAutoWin(team, startingFloor, onAutoWinSuccess, canAfford, onCannotAfford, onFail, onRewardsClosed);
    }

    /// <summary>Shows which heroes have gained talent points, one tier after the other. If nobody has, shows all rewards.</summary>
    /// <param name="onRewardsClosed">Called after all rewards were shown, but not if heroes have gained talent points.</param>
    /// <param name="onLearnedClosed">Called after the gained talent points were shown.</param>
    /// <returns>False if there was nothing to show.</returns>
    public static bool DisplayTalentRewards(
        IReadOnlyList<string> team, IReadOnlyCollection<DisplayInfo>? displayInfos, IReadOnlyCollection<TalentModification>? talentRewards,
        Action? onRewardsClosed, Action? onLearnedClosed = null)
    {
        if (displayInfos is not { Count: > 0 })
            return false;
        if (team.Count == 0 || talentRewards is not { Count: > 0 })
        {
            RewardsUI.OpenUI(displayInfos, RewardsUI.Type.Treasure, onRewardsClosed);
            return true;
        }

        var tierTID = talentRewards.Select(gain => gain.TalentTierTID).FirstOrDefault(tier => tier != tid.NULL);
        var later = talentRewards.Where(gain => gain.TalentTierTID != tid.NULL && gain.TalentTierTID != tierTID).ToList();
        var gains = talentRewards.Except(later).GroupBy(gain => gain.CombatantInvID).ToDictionary(hero => hero.Key, hero => hero.Sum(gain => gain.Delta));
        List<DisplayInfo?> learned = Session.Loader.LoadAsset<TalentPointTierDescriptor>(tierTID) is { } tier
            ? [.. team.Select(hero => gains.TryGetValue(hero, out var points) ? tier.CreateDisplayInfo(points) : null)]
            : [];
        if (TowerInstantWinRewardsUI.OpenUI(team, learned, tierTID, ShowNextTier) is null)
            ShowNextTier();
        return true;

        void ShowNextTier()
        {
            if (later.Count > 0)
                DisplayTalentRewards(team, displayInfos, later, onRewardsClosed, onLearnedClosed);
            else
                onLearnedClosed?.Invoke();
        }
    }
}
