namespace MORV.Client;

/// <summary>Winning a place of the player's without playing it, and showing what that brought.</summary>
public static partial class DungeonHelpers
{
    /// <param name="team">Inventory ids: who learns from it. May be empty.</param>
    /// <param name="canAfford">Asked again before each new try.</param>
    /// <param name="onFail">Called after anything but a success.</param>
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

        var errors = new TowerEntranceNetworkErrorHandler(SendAgain, PlayerDataResponseStatus.AttemptsExhausted);
        PlayerDataManager.Instance.ProcessTowerAutoWinResults(team, startingFloor, (rewards, talents) =>
        {
            if (DisplayTalentRewards(team, rewards, talents, onRewardsClosed, ShowTheRest))
                onAutoWinSuccess?.Invoke();
            else
                onFail?.Invoke();

            void ShowTheRest()
            {
                RewardsUI.OpenUI(
                    rewards.FindAll(info => info is not MORVDisplayInfo { OriginalObject: TalentPointTierDescriptor }), onClose: onRewardsClosed);

                // The counters have had it since the first screen, and would fall.
                RewardsHelper.CountHeldBack();
            }
        }, errors, onFail);

        void SendAgain() => SendTowerAutoWin(team, startingFloor, onAutoWinSuccess, canAfford, onCannotAfford, onFail, onRewardsClosed);
    }

    /// <summary>Shows who has learned what, one tier after the other; where nobody has, all that was won.</summary>
    /// <param name="onRewardsClosed">Not called where heroes have learned.</param>
    /// <param name="onLearnedClosed">Called just there.</param>
    /// <returns>False: there was nothing to show.</returns>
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
