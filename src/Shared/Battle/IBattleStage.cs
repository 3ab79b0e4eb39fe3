namespace MORV.Shared;

/// <summary>Shows a battle. A battle without a stage is a simulation: it waits for nothing, but has the same result.</summary>
public interface IBattleStage
{
    /// <summary>How much battle time this frame takes: more at 2x and 4x, and 0 while paused.</summary>
    float DeltaTime { get; }

    /// <summary>Whether the battle may go on: everything is loaded, nobody is entering, and the last of a side has fallen.</summary>
    bool IsReady { get; }

    /// <summary>Creates the fighter's model at its position.</summary>
    IFighterVisual? Enter(CombatantInstance fighter);

    /// <summary>Returns the object that holds the player's choices for the fighter.</summary>
    IFighterInput Ask(CombatantInstance fighter);

    /// <summary>Returns forced dice results, which apply to only one roll.</summary>
    IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? TakeForcedRolls() => null;

    void ShowRoll(DieRollOutcomeSet dice, CombatTeamID side, Action landed);

    /// <summary>Sends and shows the result. Called every frame.</summary>
    /// <returns>True once the player has continued.</returns>
    bool Conclude();
}
