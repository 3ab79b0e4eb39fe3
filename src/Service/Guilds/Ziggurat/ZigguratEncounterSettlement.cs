using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Settles a fight on a guild's ziggurat. The damage to the enemy counts for the whole guild.</summary>
internal sealed class ZigguratEncounterSettlement(Call call, ZigguratEncounterOwner owner) : IEncounterSettlement
{
    private readonly GuildRepository m_repository = GuildSimulation.BringUpToDate(call.Transaction);
    private ZigguratAttackRow m_attack = new();
    private ZigguratEncounterSaveData m_encounter = new();

    public CombatPhaseInitInfo Open(EncounterCardTemplate card)
    {
        var session = call.Session;
        m_attack = call.Database.Find<ZigguratAttackRow>(call.PlayerID) ?? throw new Refusal(EncounterInvalid_DataMismatch);
        m_encounter = SerializerBridge.FromJson<ZigguratEncounterSaveData>(m_attack.Encounter)!;
        Refusal.Unless(
            m_encounter.m_encounterGUID == owner.Encounter?.m_encounterGUID && m_encounter.m_encounterTID == card.TID
                && m_attack.Seed == session.GetCombatSeed(),
            EncounterInvalid_DataMismatch);
        var health = SerializerBridge.FromJson<Dictionary<int, float>>(m_attack.StartingHealth)!;
        return CombatPhaseInitInfo.CreateZigguratFightInitInfo(
            session, m_encounter, session.GetTeamByType(session.ZigguratSettings.TID), new(m_encounter, health));
    }

    /// <summary>Grants the rewards, and adds the damage to the guild's run, unless the player has left the guild meanwhile.</summary>
    public void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary)
    {
        call.Database.Delete(m_attack);
        if (result.IsVictory())
        {
            new GrantContext(call.Changes, AccountingHelpers.COMBAT_REWARD) { SourceTID = card.TID, Team = [.. ZigguratHelper.GetTeam(call.Session)] }
                .Grant(card.GetCombatWinRewardSKUs(new(call.Session)));
        }
        if (m_repository.Of(call.PlayerID) is not { } guild || guild.ID != m_attack.GuildID)
            return;
        guild.Ziggurat.BringUpTo(call.UtcNow);
        guild.Ziggurat.Settle(
            call.PlayerID, m_encounter.m_encounterGUID, result.IsVictory(), summary?.EnemyTeamHealthPercentages ?? [],
            summary?.EnemyTeamDamageTaken ?? [], summary?.PlayerDamage ?? 0, call.UtcNow);
    }

    public ProcessEncounterResultsResponseMessage NewAnswer() =>
        m_repository.Of(call.PlayerID) is { } guild ? ZigguratCalls.Describe(guild) : new ZigguratActivityResponseMessage();
}
