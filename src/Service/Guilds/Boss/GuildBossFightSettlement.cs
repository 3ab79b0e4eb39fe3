using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>The end of a fight against the guild's boss: what fell out of it, and the member's place among the others.</summary>
internal sealed class GuildBossFightSettlement(Call call, GuildBossFightEncounterOwner owner) : IAutoWinSettlement
{
    private GameSession Session => call.Session;

    public CombatPhaseInitInfo Open(EncounterCardTemplate card)
    {
        var fight = FindFight();
        Refusal.Unless(fight is not null && fight.EncounterTID == card.TID && owner.EncounterTID == card.TID, EncounterInvalid_DataMismatch);
        Refusal.Unless(fight.Seed == Session.GetCombatSeed() && card is GuildBossFightEncounterTemplate, EncounterInvalid_DataMismatch);
        var setUp = CombatPhaseInitInfo.CreateGuildBossFightInitInfo(
            Session, (GuildBossFightEncounterTemplate)card, Session.GetTeamByType(card.TID));
        setUp.IsPractice = Session.IsPracticeCombat;
        return setUp;
    }

    /// <summary>The boss always gets up again: what it brings depends on how often, not on who stands at the end.</summary>
    public void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary)
    {
        var fight = FindFight()!;
        call.Database.Delete(fight);
        if (Session.IsPracticeCombat || summary?.Scores is not [var levelsGained, var damage, .. var treasure])
            return;

        var rewards = RewardsFor(card, result, summary.Scores);
        var bonus = GetTreasure(treasure);
        Grant(card, [.. rewards, .. bonus]);
        call.Changes.Events.PostEvent(new GuildBossHitsData(CountHits(card, summary)));

        // Who has left the guild meanwhile still gets what they have fought for, and so does the guild that they fought for.
        if (GuildSimulation.BringUpToDate(call.Transaction).Find(fight.GuildID) is { } guild)
        {
            new GuildBoss(call.Transaction, guild).Score(
                call.PlayerID, fight.Week, card.TID, damage, summary.PlayerTeam, levelsGained > 0 ? [.. rewards] : null, bonus);
        }
    }

    /// <summary>To have knocked her over is a victory, as it is when that is repeated without a fight.</summary>
    public EncounterResultType CountAs(EncounterResultType result, CombatSummary? summary) =>
        summary?.Scores is [> 0, ..] ? EncounterResultType.Victory : result;

    public EncounterOwner AutoWin(EncounterCardTemplate card)
    {
        var settings = Session.GuildSettings;
        Refusal.Unless(settings.m_guildBossEncounters is [var only] && only == card.TID, AutoWinForbidden);
        Refusal.Unless(VipProgressionCostTemplate.GetGuildBossAutoWinEnabled(Session), FailedVIPLevelRequirement);
        Session.Identity.GuildBossFightData = Describe();
        var record = Session.Identity.GuildBossFightData?.m_playerData.Find(player => player.m_playerID == call.PlayerID);
        var best = record?.GetEncounterScore(card.TID);
        Refusal.Unless(best?.VictoryRewards is not null, AutoWinForbidden);
        Refusal.IfError(call.Changes.Charge([settings.m_guildBossCost], AccountingHelpers.ENTER_GUILD_BOSS_FIGHT));
        Grant(card, [.. RewardsFor(card, EncounterResultType.AutoWin, null), .. best.BonusRewards ?? []]);
        return owner;
    }

    public ProcessEncounterResultsResponseMessage NewAnswer() => new GuildBossProcessEncounterResultsResponseMessage { GuildBossData = Describe() };

    /// <summary>What the heroes have aimed at the boss, not at those who live in it.</summary>
    private static int CountHits(EncounterCardTemplate card, CombatSummary summary)
    {
        var place = card.m_waves[0]!.m_combatants.FindIndex(enemy => enemy is { m_highLightInUI: true });
        return CombatActionRecord.Expand(summary.ActionRecords).Count(
            action => action is { TeamID: CombatTeamID.Player, TargetTeamID: CombatTeamID.Enemy } && action.TargetIndex == place);
    }

    private GuildBossFightRow? FindFight() => call.Database.Find<GuildBossFightRow>(call.PlayerID);

    private IReadOnlyList<SKUAmount> RewardsFor(EncounterCardTemplate card, EncounterResultType result, IReadOnlyList<long>? scores) =>
        card.GetCombatWinRewardSKUs(new(Session, new EncounterCompleteData(card.TID, result, owner.GetType().Name, scores)));

    /// <param name="treasure">Pairs: by how many levels the boss had grown, and how much has fallen there.</param>
    private List<SKUAmount> GetTreasure(IEnumerable<long> treasure) =>
    [
        .. treasure.Chunk(2).Select(pair => Session.GuildSettings.GetGuildBossRewardEntryForLevel((int)pair[0])?.m_treasureEnemy is { } each
            ? new SKUAmount(each.ID, int.CreateSaturating(each.Amount * pair[1]))
            : null).OfType<SKUAmount>().GroupBy(reward => reward.ID).Select(same => new SKUAmount(same.Key, same.Sum(reward => reward.Amount))),
    ];

    private void Grant(EncounterCardTemplate card, IEnumerable<SKUAmount> rewards) =>
        new GrantContext(call.Changes, AccountingHelpers.COMBAT_REWARD) { SourceTID = card.TID, Team = [.. Session.GetTeamByType(card.TID) ?? []] }
            .Grant(rewards);

    /// <returns>Null: the player is in no guild any more.</returns>
    private CollectedGuildBossFightData? Describe() => GuildSimulation.BringUpToDate(call.Transaction).Of(call.PlayerID) is { } guild
        ? new GuildBoss(call.Transaction, guild).Describe()
        : null;
}
