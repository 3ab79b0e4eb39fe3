namespace MORV.Shared;

// Creates the battles of the guild's ziggurat.
public sealed partial class CombatPhaseInitInfo
{
    /// <param name="overrideOwner">If null, the enemies have the health that the guild has left them at this moment.</param>
    /// <returns>Info without an encounter card if the template no longer exists.</returns>
    public static CombatPhaseInitInfo CreateZigguratFightInitInfo(
        GameSession session, ZigguratEncounterSaveData encounter, IReadOnlyList<string>? inventoryIDs, ZigguratEncounterOwner? overrideOwner = null)
    {
        var initInfo = new CombatPhaseInitInfo { Owner = overrideOwner ?? new ZigguratEncounterOwner(session, encounter) };
        if (encounter.GetTemplate(session.Loader) is not { } card)
            return initInfo;
        initInfo.PlayerTeam = card.GetOverrideSettings(session)?.CreatePlayerTeam(session) ?? LocalPlayerTeam.Create(session, inventoryIDs);
        initInfo.TakeZigguratEnemies(session, card, encounter);
        initInfo.WaveBackdropTID = card.SelectRandomBackdrop(session);
        initInfo.CSRCombat = card.HasOverrideSettings;
        return initInfo;
    }

    /// <summary>
    /// Updates the enemies once the service has started the fight, because the guild may have damaged them since the team was chosen.
    /// </summary>
    public void RefreshZigguratFight(GameSession session)
    {
        if (Owner is not ZigguratEncounterOwner owner || EncounterCard is not ZigguratEncounterTemplate card)
            return;
        owner.CacheStartingHealth(session.Identity.ZigguratActivityData);
        TakeZigguratEnemies(session, card, owner.Encounter!);
    }

    private void TakeZigguratEnemies(GameSession session, ZigguratEncounterTemplate card, ZigguratEncounterSaveData encounter)
    {
        var participant = new EventParticipant(session);
        participant.AddData(new EnemyDifficultyListIndexData(encounter.m_selectedProgressionIndex, isBoss: true));
        Init(session, card, PlayerTeam, card.GetProgression(participant), new ZigguratInitialHealthEvaluator((ZigguratEncounterOwner)Owner!),
            encounter.m_selectedWaveIndex, encounter.m_addedStatsForPosition);
    }
}
