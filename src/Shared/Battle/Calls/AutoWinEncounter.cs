namespace MORV.Shared;

/// <summary>Asks to win an encounter without fighting it. No call takes it: a mode that allows that has a call of its own.</summary>
public sealed class AutoWinEncounterRequestMessage
{
    public int EncounterTID { get; set; }
    public EncounterOwner? Owner { get; set; }
}
