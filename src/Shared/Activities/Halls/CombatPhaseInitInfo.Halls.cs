namespace MORV.Shared;

// The boss battle at the end of the halls, for the halls' screens.
public sealed partial class CombatPhaseInitInfo
{
    /// <returns>Null if the activity isn't the halls, or has no such difficulty level.</returns>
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
