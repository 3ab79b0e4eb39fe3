namespace MORV.Shared;

// The battles of a dungeon.
public sealed partial class CombatPhaseInitInfo
{
    public static CombatPhaseInitInfo CreateDungeonInitInfo(
        GameSession session, DungeonTemplate dungeon, int difficultyIndex, DungeonDifficultyLevelTemplate level,
        IReadOnlyList<string>? inventoryIDs, EncounterOwner? owner)
    {
        var initInfo = new CombatPhaseInitInfo
        {
            Dungeon = dungeon,
            DungeonDifficultyIndex = difficultyIndex,
            Owner = owner,
            WaveBackdropTID = level.SelectRandomBackdrop(session),
        };
        initInfo.Init(session, level, inventoryIDs, level.GetProgression(new EventParticipant(session)));
        return initInfo;
    }
}
