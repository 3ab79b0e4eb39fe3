using static MORV.Shared.TournamentCombatRecord;

namespace MORV.Client;

/// <summary>What one hero dealt, took and healed, as bars that fill one after the other.</summary>
public sealed class CombatSummaryTeamEntry : Component
{
    private readonly CharacterEntry m_characterEntry = null!;
    private readonly Label m_stateText = null!;
    private readonly StatBar m_damageDealt = null!, m_damageTaken = null!, m_healGiven = null!;

    private StatBar[] Bars => [m_damageDealt, m_damageTaken, m_healGiven];

    /// <inheritdoc cref="Initialize(CombatantData, CombatantStatistics)"/>
    public void Initialize(CombatantInstance fighter, CombatantStatistics max) => Initialize(new CombatantData(fighter), max);

    /// <summary>Its bars are still empty, and it stays unseen until its entrance.</summary>
    /// <param name="max">The most that anybody of its side has of each.</param>
    public void Initialize(CombatantData data, CombatantStatistics max)
    {
        m_characterEntry.Initialize(new(data, hideFlags: CharacterEntryUIElementsFlags.HideAlerts), null);
        m_characterEntry.Owner.Box!.Alpha = data.m_dead ? 0.6f : 1;
        m_stateText.SetText(data.m_dead ? "BATTLE_FALLEN" : "BATTLE_STANDING", MadlibBlock.With("AMT", data.m_level + 1));
        m_stateText.Owner.Box!.Alpha = data.m_dead ? 0.55f : 0.8f; // cream on wood, ink on paper
        m_damageDealt.Initialize(data.m_damageDealt, max.DamageDealt);
        m_damageTaken.Initialize(data.m_damageTaken, max.DamageTaken);
        m_healGiven.Initialize(data.m_healGiven, max.HealGiven);
    }

    public void ActivateEntranceAnimation() => Owner.Get<Animator>()?.SetTrigger("tEntrance");

    /// <returns>It ends when the last bar has filled; null when that is so already.</returns>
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

    /// <summary>At once.</summary>
    public void FinishBars()
    {
        CancelRoutines();
        Array.ForEach(Bars, static bar => bar.Finish());
    }
}
