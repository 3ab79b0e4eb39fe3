namespace MORV.Shared;

/// <summary>Where a battle is shown. A battle without one is a simulation: nothing waits, and the outcome is the same.</summary>
public interface IBattleStage
{
    /// <summary>The battle's time of this frame: faster at 2x and 4x, 0 while paused.</summary>
    float DeltaTime { get; }

    /// <summary>Nothing is still loading, arriving or falling: the next turn may begin.</summary>
    bool IsReady { get; }

    /// <summary>The fighter's figure, standing in its place.</summary>
    IFighterVisual? Enter(CombatantInstance fighter);

    /// <summary>The player's choices for the fighter.</summary>
    IFighterInput Ask(CombatantInstance fighter);

    /// <summary>They hold for one roll.</summary>
    IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? TakeForcedRolls() => null;

    void ShowRoll(DieRollOutcomeSet dice, CombatTeamID side, Action landed);

    /// <summary>Sends the result and shows it, frame by frame.</summary>
    /// <returns>True once the player has gone on.</returns>
    bool Conclude();
}
