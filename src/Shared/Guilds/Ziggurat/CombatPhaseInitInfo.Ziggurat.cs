namespace MORV.Shared;

// The battles of the guild's ziggurat.
public sealed partial class CombatPhaseInitInfo
{
    /// <param name="overrideOwner">Null: enemies come as the guild has left them by now.</param>
    /// <returns>Without an encounter card if its template is gone.</returns>
    public static CombatPhaseInitInfo CreateZigguratFightInitInfo(
        GameSession session, ZigguratEncounterSaveData encounter, IReadOnlyList<string>? inventoryIDs, ZigguratEncounterOwner? overrideOwner = null)
    {
        var initInfo = new CombatPhaseInitInfo { Owner = overrideOwner ?? new ZigguratEncounterOwner(session, encounter) };
        if (encounter.GetTemplate(session.Loader) is not { } card)
            return initInfo;

        var participant = new EventParticipant(session);
        participant.AddData(new EnemyDifficultyListIndexData(encounter.m_selectedProgressionIndex, isBoss: true));
        initInfo.Init(session, card, inventoryIDs, card.GetProgression(participant),
            new ZigguratInitialHealthEvaluator((ZigguratEncounterOwner)initInfo.Owner), encounter.m_selectedWaveIndex, encounter.m_addedStatsForPosition);
        initInfo.WaveBackdropTID = card.SelectRandomBackdrop(session);
        initInfo.CSRCombat = card.HasOverrideSettings;
        return initInfo;
    }
}
