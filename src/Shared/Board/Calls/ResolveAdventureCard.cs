namespace MORV.Shared;

/// <summary>Answers an adventure card.</summary>
public sealed class ResolveAdventureCardRequestMessage : BoardTurnRequestMessage
{
    public int ChoiceIndex { get; set; }
}
