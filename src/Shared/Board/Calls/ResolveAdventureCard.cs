namespace MORV.Shared;

/// <summary>Gives the answer to a meeting.</summary>
public sealed class ResolveAdventureCardRequestMessage : BoardTurnRequestMessage
{
    public int ChoiceIndex { get; set; }
}
