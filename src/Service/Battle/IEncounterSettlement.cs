namespace MORV.Service;

/// <summary>The part of settling a reported battle that depends on the game mode.</summary>
/// <remarks>Implementations are found by their constructor, which takes the <see cref="Call"/> and the mode's <see cref="EncounterOwner"/>.</remarks>
internal interface IEncounterSettlement
{
    /// <summary>Refuses the call unless the player has entered exactly this encounter, and it is still open. Changes nothing.</summary>
    /// <returns>The battle's set-up with the team that has entered it, created only from the service's own data.</returns>
    CombatPhaseInitInfo Open(EncounterCardTemplate card);

    /// <summary>Closes the encounter and, after a victory, grants its rewards with the source <c>COMBAT_REWARD</c>.</summary>
    /// <param name="summary">The summary of the battle; null if the player has given up, or a tutorial had arranged the battle.</param>
    void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary);

    /// <summary>Returns how the result counts for the player and for goals, for modes in which the enemy always gets up again.</summary>
    EncounterResultType CountAs(EncounterResultType result, CombatSummary? summary) => result;

    /// <summary>Creates the response, for modes that return more than rewards. Called when the battle is settled.</summary>
    ProcessEncounterResultsResponseMessage NewAnswer() => new();
}

/// <summary>For a mode whose encounters can be won without a battle.</summary>
internal interface IAutoWinSettlement : IEncounterSettlement
{
    /// <summary>Refuses the call unless the player may do that now. Charges the price, and grants the rewards as <c>COMBAT_REWARD</c>.</summary>
    /// <returns>The real owner of the encounter, because the client may have named another mode of the same kind.</returns>
    EncounterOwner AutoWin(EncounterCardTemplate card);
}
