namespace MORV.Shared;

/// <summary>Asks to win an encounter without fighting it. No call takes it: such a win is reported like a battle.</summary>
public sealed class AutoWinEncounterRequestMessage
{
    public int EncounterTID { get; set; }
    public EncounterOwner? Owner { get; set; }
}
