using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Settles a fight against the guild's boss: grants the rewards, and records the member's score.</summary>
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

    /// <summary>The boss always gets up again, so the rewards depend on how often it was knocked down, not on who wins in the end.</summary>
    public void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary)
    {
        var fight = FindFight()!;
        call.Database.Delete(fight);
        if (Session.IsPracticeCombat || summary?.Scores is not [var levelsGained, var damage, .. var treasure])
            return;

        var rewards = RewardsFor(card, result, summary.Scores);
        var bonus = GetTreasure(treasure);
        Grant(card, [.. rewards, .. bonus]);

        // Players who have left the guild meanwhile still get their rewards, and their score still counts for that guild.
        if (GuildSimulation.BringUpToDate(call.Transaction).Find(fight.GuildID) is { } guild)
        {
            new GuildBoss(call.Transaction, guild).Score(
                call.PlayerID, fight.Week, card.TID, damage, summary.PlayerTeam, levelsGained > 0 ? [.. rewards] : null, bonus);
        }
    }

    public EncounterResultType CountAs(EncounterResultType result, CombatSummary? summary) =>
        GuildBossFightEncounterOwner.IsVictory(summary?.Scores) ? EncounterResultType.Victory : result;

    public EncounterOwner AutoWin(EncounterCardTemplate card)
    {
        var settings = Session.GuildSettings;
        Refusal.Unless(settings.GuildBossEncounters is [var only] && only == card.TID, AutoWinForbidden);
        Refusal.Unless(VipProgressionCostTemplate.GetGuildBossAutoWinEnabled(Session), FailedVIPLevelRequirement);
        Session.Identity.GuildBossFightData = Describe();
        var record = Session.Identity.GuildBossFightData?.m_playerData.Find(player => player.PlayerID == call.PlayerID);
        var best = record?.GetEncounterScore(card.TID);
        Refusal.Unless(best?.VictoryRewards is not null, AutoWinForbidden);
        Refusal.IfError(call.Changes.Charge([settings.GuildBossFightCost], AccountingHelpers.ENTER_GUILD_BOSS_FIGHT));
        Grant(card, [.. RewardsFor(card, EncounterResultType.AutoWin, null), .. best.BonusRewards ?? []]);
        return owner;
    }

    public ProcessEncounterResultsResponseMessage NewAnswer() => new GuildBossProcessEncounterResultsResponseMessage { GuildBossData = Describe() };

    private GuildBossFightRow? FindFight() => call.Database.Find<GuildBossFightRow>(call.PlayerID);

    private IReadOnlyList<SKUAmount> RewardsFor(EncounterCardTemplate card, EncounterResultType result, IReadOnlyList<long>? scores) =>
        card.GetCombatWinRewardSKUs(new(Session, new EncounterCompleteData(card.TID, result, owner.GetType().Name, scores)));

    /// <param name="treasure">Pairs of numbers: how many levels the boss had gained, and how many treasures were dropped at that level.</param>
    private List<SKUAmount> GetTreasure(IEnumerable<long> treasure) =>
    [
        .. treasure.Chunk(2).Select(pair => Session.GuildSettings.GetGuildBossRewardEntryForLevel((int)pair[0])?.TreasureEnemyReward is { } each
            ? new SKUAmount(each.ID, int.CreateSaturating(each.Amount * pair[1]))
            : null).OfType<SKUAmount>().GroupBy(reward => reward.ID).Select(same => new SKUAmount(same.Key, same.Sum(reward => reward.Amount))),
    ];

    private void Grant(EncounterCardTemplate card, IEnumerable<SKUAmount> rewards) =>
        new GrantContext(call.Changes, AccountingHelpers.COMBAT_REWARD) { SourceTID = card.TID, Team = [.. Session.GetTeamByType(card.TID) ?? []] }
            .Grant(rewards);

    /// <returns>Null if the player is no longer in a guild.</returns>
    private CollectedGuildBossFightData? Describe() => GuildSimulation.BringUpToDate(call.Transaction).Of(call.PlayerID) is { } guild
        ? new GuildBoss(call.Transaction, guild).Describe()
        : null;
}
