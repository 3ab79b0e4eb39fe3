using static MORV.Shared.TournamentCombatRecord;

namespace MORV.Client;

/// <summary>Shows how much damage one hero has dealt and taken, and how much they have healed, as bars that fill one after the other.</summary>
public sealed class CombatSummaryTeamEntry : Component
{
    [FromLayout] private readonly CharacterEntry m_characterEntry = null!;
    [FromLayout] private readonly Label m_stateText = null!;
    [FromLayout] private readonly StatBar m_damageDealt = null!, m_damageTaken = null!, m_healGiven = null!;

    private StatBar[] Bars => [m_damageDealt, m_damageTaken, m_healGiven];

    /// <inheritdoc cref="Initialize(CombatantData, CombatantStatistics)"/>
    [PublicAPI]
    public void Initialize(CombatantInstance fighter, CombatantStatistics max) => Initialize(new CombatantData(fighter), max);

    /// <summary>Initializes the entry. It's invisible until its entrance animation, and the bars are still empty.</summary>
    /// <param name="max">The highest values of anybody on the same side.</param>
    public void Initialize(CombatantData data, CombatantStatistics max)
    {
        m_characterEntry.Initialize(new(data, hideFlags: CharacterEntryUIElementsFlags.HideAlerts), null);
        m_characterEntry.Owner.Box!.Alpha = data.IsDead ? 0.6f : 1;
        m_stateText.SetText(data.IsDead ? "BATTLE_FALLEN" : "BATTLE_STANDING", MadlibBlock.With("AMT", data.Level + 1));
        m_stateText.Owner.Box!.Alpha = data.IsDead ? 0.55f : 0.8f; // works for light text on wood and dark text on paper
        m_damageDealt.Initialize(data.DamageDealt, max.DamageDealt);
        m_damageTaken.Initialize(data.DamageTaken, max.DamageTaken);
        m_healGiven.Initialize(data.HealGiven, max.HealGiven);
    }

    public void ActivateEntranceAnimation() => Owner.Get<Animator>()?.SetTrigger("tEntrance");

    /// <returns>A routine that ends when the last bar is full, or null if they are full already.</returns>
    public Routine? ActivateBarFillSequence(float delayBetweenStats)
    {
        return StartRoutine(FillOneAfterTheOther());

        IEnumerator FillOneAfterTheOther()
        {
            foreach (var bar in Bars)
            {
                bar.Fill();
                if (bar != m_healGiven)
                    yield return Wait.RealSeconds(delayBetweenStats);
            }
            yield return Wait.Until(() => !Array.Exists(Bars, static bar => bar.IsFilling));
        }
    }

    /// <summary>Fills all bars at once.</summary>
    public void FinishBars()
    {
        CancelRoutines();
        Array.ForEach(Bars, static bar => bar.Finish());
    }
}
