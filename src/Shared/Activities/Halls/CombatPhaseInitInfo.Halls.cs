namespace MORV.Shared;

// The boss at the end of the halls, as their screens show it.
public sealed partial class CombatPhaseInitInfo
{
    /// <returns>Null: the activity isn't the halls, or has no such depth.</returns>
    public static CombatPhaseInitInfo? CreateTwilightHallsFightInitInfo(
        GameSession session, MORVActivityInstance? activity, int difficultyIndex, IReadOnlyList<string>? inventoryIDs = null)
    {
        if (activity?.Template is not TwilightHallsActivityTemplate halls || halls.GetDifficultyLevel(difficultyIndex) is not { } level
            || session.Loader.LoadAsset<EncounterCardTemplate>(level.BossEncounterTID) is not { } card)
            return null;
        var initInfo = new CombatPhaseInitInfo { Owner = halls.CreateEncounterOwner(session), WaveBackdropTID = card.SelectRandomBackdrop(session) };
        initInfo.Init(session, card, inventoryIDs, new SerializedProgressionState(), new DefaultInitialHealthEvaluator());
        return initInfo;
    }
}
