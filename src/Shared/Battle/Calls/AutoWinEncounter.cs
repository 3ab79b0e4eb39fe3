namespace MORV.Shared;

/// <summary>Requests a win without a battle. No call accepts this message: such a win is reported like a battle instead.</summary>
[PublicAPI]
public sealed class AutoWinEncounterRequestMessage
{
    public int EncounterTID { get; set; }
    public EncounterOwner? Owner { get; set; }
}
