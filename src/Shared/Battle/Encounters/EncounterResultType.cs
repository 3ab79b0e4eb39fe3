namespace MORV.Shared;

/// <summary>How an encounter ended for the player. A victory is perfect if no hero died.</summary>
public enum EncounterResultType { Loss, Victory, PerfectVictory, AutoWin }

public static class EncounterResultType_Extensions
{
    public static bool IsVictory(this EncounterResultType result) => result != EncounterResultType.Loss;

    [PublicAPI]
    public static TileResolutionStatus ToTileResolutionStatus(this EncounterResultType result) => result.IsVictory().ToTileResolutionStatus();
}

/// <summary>Raised for the goals when the service has confirmed the result of a battle.</summary>
/// <param name="encounterType">The class name of the battle's owner.</param>
public sealed class EncounterCompleteData(
    int encounterCardTID, EncounterResultType result, string encounterType, IReadOnlyList<long>? scores)
    : EventData
{
    public int EncounterCardTID { get; } = encounterCardTID;
    public EncounterResultType Result { get; } = result;
    public string EncounterType { get; } = encounterType;
    public IReadOnlyList<long>? Scores { get; } = scores;
}
