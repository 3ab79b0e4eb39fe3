using static MORV.Shared.ActivityErrorCode;

namespace MORV.Service;

/// <summary>Lets a developer set up the lagoon, and finish a visit.</summary>
[Api(ACTIVITY_API, Developer = true)]
internal sealed class LootLagoonConsoleCalls(Call call)
{
    private ActivitySaveDataContainer Data => call.Session.ActivitySaveData;

    public MORVActivityResponse CSRSetLootLagoonRequirements(CSRSetLootLagoonRequirementsRequest asked) =>
        Set(asked.ActivityTID, asked.Requirements ?? throw new Refusal(MessageCorrupted), Data.LootLagoonRewards);

    public MORVActivityResponse CSRSetLootLagoonRewards(CSRSetLootLagoonRewardsRequest asked)
    {
        Refusal.Unless(asked.Rewards?.TrueForAll(reward => reward is { Amount: >= 0 } && reward.GetCreator(call.Session) is not null) == true,
            MessageCorrupted);
        return Set(asked.ActivityTID, Data.LootLagoonRequirements, asked.Rewards!);
    }

    public MORVActivityResponse CSRRerollLootLagoonRequirements(CSRRerollLootLagoonRequirementsRequest asked) => Set(
        asked.ActivityTID,
        LootLagoonCalls.Require(call, asked.ActivityTID).PickPartyRequirements(call.Session, call.Session.RNG.Next(int.MaxValue)),
        Data.LootLagoonRewards);

    /// <summary>Shuffles the rewards among the goblins.</summary>
    public MORVActivityResponse CSRRerollLootLagoonRewards(CSRRerollLootLagoonRewardsRequest asked)
    {
        var rewards = LootLagoonCalls.Require(call, asked.ActivityTID).GoblinLootTypes.ToList();
        rewards.Shuffle(call.Session.RNG.SystemRNG);
        return Set(asked.ActivityTID, Data.LootLagoonRequirements, rewards);
    }

    public MORVActivityResponse CSRLootLagoonDefeatAllGoblins(CSRLootLagoonDefeatAllGoblinsRequest asked)
    {
        var lagoon = LootLagoonCalls.Require(call, asked.ActivityTID);
        Refusal.Unless(Data.LootLagoonSessionOpen, NoOpenActivitySession_DEPRECATED);
        foreach (var goblin in Enumerable.Range(0, lagoon.GoblinEncounters.Count).Except(Data.LootLagoonDefeatedGoblinIndexes).ToList())
            LootLagoonCalls.CountGoblin(call.Changes, lagoon, goblin);
        lagoon.CloseSession(call.Changes);
        return new();
    }

    private MORVActivityResponse Set(int activityTID, IEnumerable<int> requirements, IEnumerable<SKUAmount> rewards)
    {
        LootLagoonCalls.SetDetails(call, LootLagoonCalls.Require(call, activityTID), requirements, rewards);
        return new();
    }
}
