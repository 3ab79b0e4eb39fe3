namespace MORV.Shared;

/// <summary>The player returns from a battle that was won.</summary>
public sealed class EncounterVictoryState : TurnState
{
    public override bool IsDisplayOnly => true;

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn) =>
        game.QueueAction(new PresentStashAction(StashMode.None, false, game.GameSession.BoardSettings.WaitForEncounterTravelEffects));
}

/// <summary>The player returns from a battle that was lost. Nothing creates this state: the turn ends, or the battle is offered again.</summary>
public sealed class EncounterDefeatState : TurnState
{
    public override bool IsDisplayOnly => false;
}

/// <summary>The battle at a blockade was lost, and is offered again.</summary>
public sealed class EncounterBlockadeState(int encounterCardTID) : TurnState, IEncounterCardState
{
    private readonly int m_encounterCardTID = encounterCardTID;

    public int EncounterCardTID => m_encounterCardTID;

    public override bool IsDisplayOnly => false;

    protected override string DebugData => $"EncounterCardTID={m_encounterCardTID}";

    public override void ClientExecute(BoardGameInstance game, TurnRecord turn)
    {
        if (game.CurrentBoardInstance.Template.BlockadeRepeatsOnDefeat)
            game.QueueAction(new SetPendingUIAction(m_encounterCardTID));
    }
}
