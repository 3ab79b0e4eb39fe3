namespace MORV.Tests;

internal sealed class LeagueLines : ConsoleLines
{
    private static PvPSaveData Pvp => Session.PvPSaveData;

    public override void Arrange(GameRig game) => _ = new Traveller(game, boardsDone: 4);

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        var league = Session.PvPSettings.LeagueTIDs[2];
        yield return new($"SetPvPLeague {league}", () => Pvp.LeagueTID == league && Pvp.RequestedOpponentCount == 3);
        yield return new("PrintMyLeaderboard", Says: $"ID: {Pvp.LeaderboardID}");
        yield return new("SetPvPRankPoints 1234", () => Pvp.RankPoints == 1234);
        yield return new($"SetPvPRankPoints {long.MaxValue}", () => Pvp.RankPoints == 1234);
        yield return new("ForceAIPvPOpponent 3", () => Pvp.RequestedOpponents[2].PlayerID.StartsWith(PvPTeamGenerator.PLAYER_ID_PREFIX));
        yield return new("ForcePvPOpponent nobody 1", Says: "PvP returned error: UnknownOpponent");
        yield return new("SetPvPLeaderboard \"\"", Says: "Cannot join leaderboard.  Invalid LeaderboardID: ");
        yield return new("VerifyPvPEnemyTeamGeneration", Says: "Missing Dice on Combatnats: 0");
        yield return new("AttackPvPOpponent 0", () => UIManager.Instance.IsOpen<CharacterSelectionUI>());
        yield return new("ClearPvPOpponents", () => Pvp.RequestedOpponentCount == 0);
        yield return new("AttackPvPOpponent 0", Says: "No opponent to attack at index: 0");
        yield return new("GetNewPvPOpponents", () => Pvp.RequestedOpponentCount == 3, "Last Refresh Time: ");
        yield return new($"ShowLeageRewardsUI {league} true", () => UIManager.Instance.IsOpen<RewardsUI>());
        yield return new("RemoveFromPvP", () => Pvp.LeagueTID == Session.PvPSettings.LeagueTIDs[0] && Pvp.LeaderboardID is null);
        yield return new("ShopCheckForOffersNow");
        yield return new("ShopResetOfferCheckCooldown", () => Session.NextOfferCheckTime == default);
        yield return new("PostDMEventBoardComplete 12");
    }
}
