namespace MORV.Client;

/// <summary>The player's token on a board.</summary>
public sealed class BoardGamePhase : GamePhase
{
    public override string Name => "BoardPhase";
}
