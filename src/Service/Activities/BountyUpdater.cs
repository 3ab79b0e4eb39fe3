using static MORV.Shared.BountyBoardSaveData;

namespace MORV.Service;

/// <summary>Posts bounties on the bounty board, and removes them when their time is over.</summary>
[Polls]
internal sealed class BountyUpdater(Call call)
{
    private const long SECONDS_A_DAY = 86_400;

    private BountyBoardSettings Settings => call.Session.BountyBoardSettings;

    public UpdateBountyBoardStateResponse PollForBountyBoardUpdate(BountyBoardUpdatePollRequest asked)
    {
        var data = call.Session.BoardSaveData.BountyBoardData;
        if (!call.Session.AreBountyBoardsUnlocked || Settings.m_bountyRefreshTime < 1)
            return new() { NewBountyBoardData = data };

        foreach (var left in data.Bounties.Where(bounty => bounty.State == BountyState.InSession
            && bounty.BoardTID != asked.CurrentBoardTID))
            left.m_state = BountyState.Started;
        data.ClampNextRefresh(Settings, call.UtcNow);
        if (call.UtcNow >= data.NextRefreshTime)
            BeginGeneration(data);
        return Fill(data, asked);
    }

    /// <summary>Posts new bounties now, as if their time had come.</summary>
    internal UpdateBountyBoardStateResponse Refresh(BountyBoardUpdatePollRequest asked)
    {
        var data = call.Session.BoardSaveData.BountyBoardData;
        BeginGeneration(data);
        return Fill(data, asked);
    }

    private UpdateBountyBoardStateResponse Fill(BountyBoardSaveData data, BountyBoardUpdatePollRequest asked)
    {
        // Only a bounty that is being played outlives its generation. Until it is removed, no other bounty of its set is posted.
        var outdated = data.m_bounties.FindAll(bounty => bounty.Generation < data.Generation && bounty.BoardTID != asked.CurrentBoardTID);
        foreach (var left in outdated.Where(bounty => bounty.IsUnderWay))
            UnclaimedRewards.SendStash(call, left.BoardTID);
        data.m_bounties.RemoveAll(outdated.Contains);

        // Hired heroes leave as after a completed bounty, but never while another one is being played.
        if (outdated.Exists(bounty => bounty.IsUnderWay) && !data.m_bounties.Exists(bounty => bounty.BoardTID == asked.CurrentBoardTID))
            call.Changes.RemoveMercenaries(Settings.TID, AccountingHelpers.BOUNTY_BOARD_COMPLETE_REWARD);

        foreach (var (index, set) in Settings.BoardSets.Index())
        {
            if (data.m_bounties.Exists(bounty => set.ContainsBoard(bounty.BoardTID)))
                continue;
            data.m_bounties.Add(Post(set, index, data.Generation));
            call.Changes.Apply(new AlertsModifications { UnseenBountyBoard = true });
        }

        return new() { NewBountyBoardData = data };
    }

    private void BeginGeneration(BountyBoardSaveData data)
    {
        long now = call.UtcNow.ToUnixSeconds(), interval = (long)Settings.m_bountyRefreshTime;
        var isNewDay = (data.m_nextRefreshTime - interval) / SECONDS_A_DAY < now / SECONDS_A_DAY;
        if (isNewDay)
            data.m_attemptsRemaining = Math.Max(data.m_attemptsRemaining, Settings.GetMaxAttempts(call.Session));
        data.m_generation++;
        data.m_nextRefreshTime = (now / interval + 1) * interval;
    }

    private BountySaveData Post(BountyBoardSettings.BoardSet set, int place, long generation)
    {
        Refusal.Unless(Settings.BlockadeBountyTileTIDs.Count > 0, PlayerDataResponseStatus.NoBountyTiles);
        var participant = new EventParticipant(call.Session);

        // The same foe isn't posted twice, unless there is no other.
        var wanted = Settings.BlockadeBountyTileTIDsWorkList;
        wanted.RemoveAll(tile => call.Session.BoardSaveData.BountyBoardData.m_bounties.Exists(other => other.BountyTileTID == tile));
        var bounty = new BountySaveData
        {
            m_id = $"{generation}-{place}",
            m_generation = generation,
            m_boardTID = Pick(set.BoardTIDs),
            m_bountyTileTID = Pick(wanted is [] ? Settings.BlockadeBountyTileTIDs : wanted),
            m_rewards = [.. FindLoot(place + generation, participant) ?? throw new Refusal(PlayerDataResponseStatus.NoBountyLoot)],

            // -1, for no side quest, is one of the possible results.
            m_sideQuestIndex = call.RNG.Next(-1, Settings.SideQuests.Count),
        };
        if (bounty.SideQuestIndex != -1)
            bounty.m_sideQuestRewards = [.. Settings.GetSideQuestLoot(participant) ?? []];
        return bounty;
    }

    /// <summary>Each bounty starts the search at a different loot set, so that they pay differently.</summary>
    private IReadOnlyList<SKUAmount>? FindLoot(long number, EventParticipant participant)
    {
        var sets = Settings.BountyLootSets;
        var first = (int)(number % Math.Max(1, sets.Count));
        return BountyBoardSettings.SelectLootSet(sets.Skip(first).Concat(sets.Take(first)), participant);
    }

    private int Pick(IReadOnlyList<int> templateTIDs) => templateTIDs[call.RNG.Next(templateTIDs.Count)];
}
