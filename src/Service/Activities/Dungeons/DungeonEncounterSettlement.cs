using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Settles a dungeon's fight: rewards, the next level, and whether this one can be won without a fight from now on.</summary>
internal sealed class DungeonEncounterSettlement(Call call, DungeonEncounterOwner owner) : IAutoWinSettlement
{
    private GameSession Session => call.Session;
    private DungeonSaveDataContainer Dungeons => Session.DungeonSaveData;

    /// <summary>Uses what was recorded on entry, because the dungeon may have closed since, and the runes may have changed.</summary>
    public CombatPhaseInitInfo Open(EncounterCardTemplate card)
    {
        var encounter = Dungeons.CurrentEncounter ?? throw new Refusal(EncounterInvalid_NoDungeonSaveDataExist);
        Refusal.Unless(encounter.ID == owner.EncounterSaveData?.ID, EncounterInvalid_DataMismatch);
        Refusal.Unless(!encounter.HasExpired(call.UtcNow), DungeonRecentlyClosed);
        Refusal.Unless(encounter.m_seed == Session.GetCombatSeed(), EncounterInvalid_DataMismatch);
        var dungeon = Session.Loader.LoadAsset<DungeonTemplate>(encounter.m_dungeonTID) ?? throw new Refusal(EncounterInvalid_DungeonNotFound);
        Refusal.Unless(dungeon.GetDifficultyIndex(card.TID) == encounter.m_difficultyIndex, EncounterInvalid_DataMismatch);

        var noted = dungeon.CreateEncounterOwner(Session, encounter.m_difficultyIndex)!;
        noted.InitEncounterSaveData(encounter);
        return CombatPhaseInitInfo.CreateDungeonInitInfo(
            Session, dungeon, encounter.m_difficultyIndex, (DungeonDifficultyLevelTemplate)card, Session.GetTeamByType(dungeon.TID), noted);
    }

    public void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary)
    {
        var dungeonTID = Dungeons.CurrentEncounter!.m_dungeonTID;
        var difficultyIndex = Dungeons.CurrentEncounter.m_difficultyIndex;
        call.Changes.Apply(new DungeonModification_CurrentEncounter(null));
        var dungeon = Session.Loader.Require<DungeonTemplate>(dungeonTID);
        CountVisit(dungeon);
        if (result.IsVictory())
            Win(dungeon, difficultyIndex, card, result);
        else
            KeepForVideo(null);
    }

    public EncounterOwner AutoWin(EncounterCardTemplate card)
    {
        var visit = DungeonVisit.Open(call, owner.DungeonTID, owner.DifficultyIndex);
        Refusal.Unless(visit.Level.TID == card.TID, AutoWin_EncounterNotPartOfDungeon);
        Refusal.Unless(Session.IsDungeonDifficultyLevelAutoWinnable(visit.Dungeon, visit.DifficultyIndex), AutoWinForbidden);
        Refusal.Unless(VipProgressionCostTemplate.GetAutoWinEnabled(Session), FailedVIPLevelRequirement);
        visit.Pay();
        CountVisit(visit.Dungeon);
        Win(visit.Dungeon, visit.DifficultyIndex, card, EncounterResultType.AutoWin);
        return visit.Dungeon.CreateEncounterOwner(Session, visit.DifficultyIndex)!;
    }

    /// <summary>Counts the visit at the end of the fight, because a fight during which the game is closed is refunded and begun again.</summary>
    private void CountVisit(DungeonTemplate dungeon) => call.Changes.Events.PostEvent(new GameModeEnteredData(dungeon.Type!.Name));

    private void Win(DungeonTemplate dungeon, int difficultyIndex, EncounterCardTemplate card, EncounterResultType result)
    {
        var rewards = card.GetCombatWinRewardSKUs(new EventParticipant(Session));
        var context = new GrantContext(call.Changes, AccountingHelpers.COMBAT_REWARD)
        {
            SourceTID = dungeon.TID, Team = [.. Session.GetTeamByType(dungeon.TID) ?? []],
        };
        context.Grant(rewards);
        GrantVideoShare(dungeon, rewards, context);
        call.Changes.Events.PostEvent(new DungeonCompletedEventData(dungeon.TID, difficultyIndex));

        var group = Session.GetDungeonGroupSaveData(dungeon);
        if (group?.HighestUnlockedDifficultyLevel == difficultyIndex && difficultyIndex + 1 < dungeon.DifficultyLevelCount)
            call.Changes.Apply(new DungeonModification_HighestUnlockedDifficulty(group.GroupID, difficultyIndex + 1));
        if (result == EncounterResultType.PerfectVictory && group?.IsDifficultyLevelAutoWinnable(difficultyIndex) == false)
            call.Changes.Apply(new DungeonModification_AutoWinnableDifficulty(group.GroupID, [.. group.AutoWinnableDifficulties, difficultyIndex]));
    }

    /// <summary>
    /// Grants an additional share of the rewards, rounded to whole numbers: at once for patrons, and after watching a video for everyone
    /// else.
    /// </summary>
    private void GrantVideoShare(DungeonTemplate dungeon, IReadOnlyList<SKUAmount> rewards, GrantContext context)
    {
        var owner = dungeon.CreateEncounterOwner(Session, difficultyIndex: 0)!;
        List<SKUAmount> share = owner.CanPlayVideoForRewards(Session)
            ? [.. rewards.Select(reward => new SKUAmount(reward.ID, (int)MathF.Round(reward.Amount * dungeon.AdWatchPercentage))).Where(part => part.Amount > 0)]
            : [];
        var isAutomatic = owner.CanAutoAwardAdRewards(Session);
        if (isAutomatic)
            (context with { Source = AccountingHelpers.AUTO_COMBAT_AD_REWARD, Bonus = true }).Grant(share);
        KeepForVideo(isAutomatic ? null : share);
    }

    private void KeepForVideo(List<SKUAmount>? share)
    {
        var videos = Session.AdsSaveData;
        if (!videos.HasDungeonAdRewards && share is not { Count: > 0 })
            return;
        videos.SetDungeonAdRewards(share);
        call.Changes.Answer.AdsSaveData = videos;
    }
}
