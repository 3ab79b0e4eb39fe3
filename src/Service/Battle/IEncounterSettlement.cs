namespace MORV.Service;

/// <summary>A game mode's part in settling one reported battle.</summary>
/// <remarks>It is found by its one constructor, which takes the <see cref="Call"/> and the mode's <see cref="EncounterOwner"/>.</remarks>
internal interface IEncounterSettlement
{
    /// <summary>Refuses unless the player has entered this very encounter and it is still open. Changes nothing.</summary>
    /// <returns>The set-up, with the team that was entered, made from the service's own data alone.</returns>
    CombatPhaseInitInfo Open(EncounterCardTemplate card);

    /// <summary>Closes the encounter and, after a victory, grants its rewards with the source <c>COMBAT_REWARD</c>.</summary>
    /// <param name="summary">The replay's; null for a battle that was given up without one.</param>
    void Settle(EncounterCardTemplate card, EncounterResultType result, CombatSummary? summary);

    /// <summary>How goals count it, where nobody can win in earnest.</summary>
    EncounterResultType CountAs(EncounterResultType result, CombatSummary? summary) => result;

    /// <summary>For a mode that has more to say than rewards; asked after <see cref="Settle"/>.</summary>
    ProcessEncounterResultsResponseMessage NewAnswer() => new();
}

/// <summary>For a mode whose encounters can be won without a battle.</summary>
internal interface IAutoWinSettlement : IEncounterSettlement
{
    /// <summary>Refuses unless the player may do that now; then takes its price and grants the rewards as <c>COMBAT_REWARD</c>.</summary>
    /// <returns>Whose encounter it was: the client may have named another mode of the same kind.</returns>
    EncounterOwner AutoWin(EncounterCardTemplate card);
}
